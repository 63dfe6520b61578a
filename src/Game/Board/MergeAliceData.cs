namespace Tarnmere.Game.Board;

/// <summary>An item of the tea party.</summary>
[Serializable]
public sealed class MergeAliceData : MergeBranchLineData;
