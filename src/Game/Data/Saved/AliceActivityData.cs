namespace Tarnmere.Game.Data.Saved;

/// <summary>The branch line of the tea party.</summary>
[Serializable]
public sealed class AliceActivityData : BranchLineActivityData;
