using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Home.Glass;

/// <summary>Gives the window manager its glass overlay, without making it depend on the home.</summary>
public static class GlassLoading
{
    extension(UIManager ui)
    {
        /// <summary>The overlay on the middle layer, created on first use; null when its layout does not load.</summary>
        public WipeGlasses? mGlasses =>
            WipeGlasses.Loaded ?? (ResourceManager.Inst.Load<Template>(WipeGlasses.Layout, out var layout) ? layout.Create<WipeGlasses>(ui.MiddleLayer) : null);

        /// <summary>True while the overlay exists.</summary>
        public bool IsWipingGlasses => WipeGlasses.Loaded != null;

        /// <returns>False when there is no overlay to show.</returns>
        public bool ShowGlasses()
        {
            if (ui.mGlasses is not { } glass) return false;
            glass.Node.MoveToLast();
            glass.Init();
            return true;
        }
    }
}
