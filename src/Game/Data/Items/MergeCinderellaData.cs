namespace Tarnmere.Game.Data.Items;

/// <summary>An item of the ball's side board.</summary>
[Serializable]
public sealed class MergeCinderellaData : MergeBranchLineData;
