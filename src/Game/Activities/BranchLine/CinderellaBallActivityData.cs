namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The branch line of the ball.</summary>
[Serializable]
public sealed class CinderellaBallActivityData : BranchLineActivityData;
