using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Data.Saved;

/// <summary>A gift of the seven-day round.</summary>
[Serializable]
public sealed class DailyGiftData : SignGiftBaseData
{
    public DailyGiftData(DailyGiftTableData row) : base(row) => CanDouble = row.CanDouble == 1;
}
