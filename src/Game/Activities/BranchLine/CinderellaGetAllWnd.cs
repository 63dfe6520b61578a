namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The closing window of the midnight ball.</summary>
public sealed class CinderellaGetAllWnd : BranchLineGetAllWnd
{
    protected override BranchLineTheme Theme => BranchLineTheme.Ball;
}
