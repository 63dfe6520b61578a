namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The main window of the wonder garden.</summary>
public sealed class AliceMainWnd : BranchLineMainWnd
{
    protected override BranchLineTheme Theme => BranchLineTheme.Garden;
}
