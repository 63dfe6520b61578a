using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Guide;

/// <summary>Gives the window manager its guide mask, without making it depend on the guides.</summary>
public static class GuideMaskLoading
{
    const string Address = "Assets/AddressableAsset/GuideMask/Prefabs/GuideMask.prefab";

    extension(UIManager ui)
    {
        /// <summary>The mask above all windows. Created inactive on first use.</summary>
        public GuideMask mGuideMask
        {
            get
            {
                var mask = GuideMask.Loaded;
                if (mask != null) return mask;
                if (!ResourceManager.Inst.Load<Template>(Address, out var layout))
                    throw new InvalidOperationException($"{Address} is missing; no guide can be shown.");
                mask = layout.Create<GuideMask>(ui.TopLayer);
                mask.Node.Active = false;
                return mask;
            }
        }

        public void UnLoadGuideMask()
        {
            if (GuideMask.Loaded is not { } mask) return;
            mask.Node.Active = false;
            mask.Node.DestroyNow();
            ResourceManager.Inst.UnLoad(Address);
        }
    }
}
