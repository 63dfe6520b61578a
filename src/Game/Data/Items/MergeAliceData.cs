namespace Tarnmere.Game.Data.Items;

/// <summary>An item of the tea party.</summary>
[Serializable]
public sealed class MergeAliceData : MergeBranchLineData;
