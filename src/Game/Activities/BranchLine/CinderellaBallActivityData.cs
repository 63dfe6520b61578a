namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The saved state of the midnight ball.</summary>
[Serializable]
public sealed class CinderellaBallActivityData : BranchLineActivityData
{
    public override BranchLineTheme Theme => BranchLineTheme.Ball;
}
