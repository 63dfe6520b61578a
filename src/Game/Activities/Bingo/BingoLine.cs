using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Bingo;

/// <summary>A row, column or diagonal that a delivery has completed, with the rewards that were granted for it.</summary>
public sealed record BingoLine(IReadOnlyList<BingoItemData> Cells, bool IsDiagonal, SerializeVector2[] Rewards);
