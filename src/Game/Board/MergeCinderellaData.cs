namespace Tarnmere.Game.Board;

/// <summary>An item of the ball.</summary>
[Serializable]
public sealed class MergeCinderellaData : MergeBranchLineData;
