using Tarnmere.Engine.Text;

namespace Tarnmere.Game.Shop.Packs;

/// <summary>The root of the background of an activity's gift pack.</summary>
public sealed class ActivityGiftPackBg : Component
{
    public Button mCloseBtn = null!;
    public Label mName = null!;
}
