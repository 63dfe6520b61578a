namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The closing window of the wonder garden.</summary>
public sealed class AliceGetAllWnd : BranchLineGetAllWnd
{
    protected override BranchLineTheme Theme => BranchLineTheme.Garden;
}
