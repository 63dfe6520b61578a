using Tarnmere.Game.Data.Player;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.Common;

/// <summary>The one-time guide through an activity's first moves: a finger on the poster's button, then its lines in the main window.</summary>
/// <param name="MainWindow">Its class implements <see cref="IGuidedWindow"/>.</param>
public sealed record OpeningGuide(OnceGuideFlag Flag, WindowType MainWindow, params OpeningGuide.Line[] Lines)
{
    /// <summary>Seconds until the finger appears on the poster.</summary>
    public float IntroDelay { get; init; } = 0.5f;

    /// <summary>One step in the main window.</summary>
    /// <param name="Dialog">A row of the dialog table.</param>
    /// <param name="DialogY">Height of the bubble above the centre of the screen.</param>
    /// <param name="DialogFollowsTarget">The height counts from the target instead.</param>
    /// <param name="Delay">Seconds before it is shown.</param>
    /// <param name="OnlyExplains">No finger; a tap anywhere leads to the next line.</param>
    public sealed record Line(
        int Dialog, float DialogY = 0, bool DialogFollowsTarget = false, float Delay = 0.2f, Vector2 FingerOffset = default, bool OnlyExplains = false);
}
