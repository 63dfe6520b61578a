using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.App;

/// <summary>Water that rises over the screen ("star") and runs off again ("end"). As long as it is there no click gets through.</summary>
/// <param name="layout">Its address. The cover releases that load.</param>
public abstract class WaterCover(string layout) : AssetBehaviour
{
    protected RigView mSpineAnim = null!;

    protected override void OnCreate()
    {
        if (UIManager.IsBuilt) UIManager.Inst.CoverScreen(true);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (UIManager.IsBuilt) UIManager.Inst.CoverScreen(false);
        ResourceManager.Inst.UnLoad(layout);
    }
}
