using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Data.Saved;

/// <summary>A gift of the long track.</summary>
[Serializable]
public sealed class MonthGiftData(DailyGiftTableData row) : SignGiftBaseData(row);
