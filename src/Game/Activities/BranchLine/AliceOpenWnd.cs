namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The poster of the wonder garden.</summary>
public sealed class AliceOpenWnd : BranchLineOpenWnd
{
    protected override BranchLineTheme Theme => BranchLineTheme.Garden;
}
