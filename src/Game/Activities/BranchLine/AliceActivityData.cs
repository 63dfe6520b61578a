namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The saved state of the wonder garden.</summary>
[Serializable]
public sealed class AliceActivityData : BranchLineActivityData
{
    public override BranchLineTheme Theme => BranchLineTheme.Garden;
}
