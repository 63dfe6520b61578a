namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The branch line of the tea party.</summary>
[Serializable]
public sealed class AliceActivityData : BranchLineActivityData;
