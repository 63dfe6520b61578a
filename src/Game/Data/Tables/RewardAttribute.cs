using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>Marks what a player is given: the id of an attribute, an item, a fish or a decoration.</summary>
sealed class RewardAttribute() : RowOfAttribute(typeof(ItemInfoTableData), typeof(FishDataTableData));
