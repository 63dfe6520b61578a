namespace Tarnmere.Game.Activities.Pass;

/// <summary>What <see cref="MergePassWnd"/> does once it is shown.</summary>
public sealed class MergePassWndData
{
    public bool showHelp, needGuide;
}
