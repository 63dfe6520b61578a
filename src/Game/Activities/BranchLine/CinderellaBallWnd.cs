namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The main window of the midnight ball.</summary>
public sealed class CinderellaBallWnd : BranchLineMainWnd
{
    protected override BranchLineTheme Theme => BranchLineTheme.Ball;
}
