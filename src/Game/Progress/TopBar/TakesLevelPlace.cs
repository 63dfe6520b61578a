using Tarnmere.Game.UI;

namespace Tarnmere.Game.Progress.TopBar;

/// <summary>Marks a window's button that stands in the upper left corner, where the top bar would otherwise show the player's level.</summary>
public sealed class TakesLevelPlace : Component
{
    protected override void OnEnable() => Count(1);
    protected override void OnDisable() => Count(-1);

    static void Count(int change)
    {
        if (UIManager.IsBuilt && UIManager.Inst.mTopUI is { Exists: true } bar) bar.CountButtonInCorner(change);
    }
}
