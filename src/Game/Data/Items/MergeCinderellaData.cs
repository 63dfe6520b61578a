namespace Tarnmere.Game.Data.Items;

/// <summary>An item of the ball.</summary>
[Serializable]
public sealed class MergeCinderellaData : MergeBranchLineData;
