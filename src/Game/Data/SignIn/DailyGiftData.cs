using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.SignIn;

/// <summary>A gift of the seven-day round.</summary>
[Serializable]
public sealed class DailyGiftData : SignGiftBaseData
{
    public DailyGiftData(DailyGiftTableData row) : base(row) => CanDouble = row.CanDouble == 1;
}
