namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The poster of the midnight ball.</summary>
public sealed class CinderellaOpenWnd : BranchLineOpenWnd
{
    protected override BranchLineTheme Theme => BranchLineTheme.Ball;
}
