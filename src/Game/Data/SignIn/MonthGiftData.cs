using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.SignIn;

/// <summary>A gift of the monthly track.</summary>
[Serializable]
public sealed class MonthGiftData(DailyGiftTableData row) : SignGiftBaseData(row);
