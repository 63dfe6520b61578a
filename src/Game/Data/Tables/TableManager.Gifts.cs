namespace Tarnmere.Game.Data.Tables;

public sealed partial class TableManager
{
    /// <summary>Gift packs by group.</summary>
    public Dictionary<int, List<GiftPackTableData>>? mGiftPackGroupTable { get; private set; }

    /// <summary>The packs that take turns, or null when there is no such group.</summary>
    public IReadOnlyList<GiftPackTableData>? GetGiftPackGroup(int type) => mGiftPackGroupTable?.GetValueOrDefault(type);

    public GiftPackTableData? GetGiftPackData(int id) => mGiftPackTable?.GetValueOrDefault(id);

    public DailyGiftTableData? GetDailyGiftTableData(int id) => mDailyGiftTableDataTable?.GetValueOrDefault(id);

    /// <summary>The rows of the seven-day round or of the monthly track.</summary>
    /// <param name="giftType">1 for the seven-day round, 2 for the monthly track.</param>
    /// <param name="isFirstRound">1 for the first time round, 0 for every time after it.</param>
    public List<DailyGiftTableData> GetSignRewardRoundDatas(int giftType, int isFirstRound)
    {
        var gifts = new List<DailyGiftTableData>();
        foreach (var (_, gift) in mDailyGiftTableDataTable ?? [])
            if (gift.GiftType == giftType && gift.IsFirstRound == isFirstRound) gifts.Add(gift);
        return gifts;
    }
}
