using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.App;

/// <summary>An overlay of water that covers the screen ("star") and uncovers it ("end"). It blocks all clicks while it exists.</summary>
/// <param name="layout">The layout's address; the overlay unloads it when destroyed.</param>
public abstract class WaterCover(string layout) : AssetBehaviour
{
    protected RigView mSpineAnim = null!;

    protected override void OnCreate()
    {
        if (UIManager.IsBuilt) UIManager.Inst.Freeze(FreezeLayer.All, this);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ResourceManager.Inst.UnLoad(layout);
    }
}
