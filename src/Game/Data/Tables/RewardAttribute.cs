using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>Marks a column of rewards: ids of attributes, items, fish or decorations.</summary>
sealed class RewardAttribute() : RowOfAttribute(typeof(ItemInfoTableData), typeof(FishDataTableData));
