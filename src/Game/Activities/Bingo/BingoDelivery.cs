namespace Tarnmere.Game.Activities.Bingo;

/// <summary>A cell that was handed in. All of it has been granted without refreshing the counters; the views fly it.</summary>
public sealed record BingoDelivery(BingoItemData Cell, IReadOnlyList<BingoLine> Lines, bool FillsCard);
