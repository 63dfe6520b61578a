namespace Tarnmere.Game.Data.Saved;

/// <summary>The branch line of the ball.</summary>
[Serializable]
public sealed class CinderellaBallActivityData : BranchLineActivityData;
