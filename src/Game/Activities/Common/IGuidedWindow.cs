namespace Tarnmere.Game.Activities.Common;

/// <summary>The main window of an activity that has an <see cref="OpeningGuide"/>.</summary>
public interface IGuidedWindow
{
    /// <summary>What a line points at: one node, or two that the hole spans. Empty while it cannot be used; the guide then steps aside.</summary>
    Node[] GuideTargets(int line);
}
