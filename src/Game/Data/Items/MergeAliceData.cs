namespace Tarnmere.Game.Data.Items;

/// <summary>An item of the garden's side board.</summary>
[Serializable]
public sealed class MergeAliceData : MergeBranchLineData;
