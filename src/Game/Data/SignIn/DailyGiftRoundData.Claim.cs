using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.SignIn;

// One gift a day, in rounds of seven. Every claim also counts on a monthly track with four larger gifts.
public sealed partial class DailyGiftRoundData
{
    const int RoundType = 1;
    const int TrackType = 2;
    const int RoundLength = 7;
    const int TrackLength = 4;

    /// <summary>The gifts of the round. Starts a new round when the last one has been claimed.</summary>
    public IReadOnlyList<DailyGiftData> GetDailyGiftDatas()
    {
        if (curDailyGift is { Length: > 0 } round && !round[^1].Received) return round;
        DailyReceiveDay = 0;
        return curDailyGift = Rows(RoundType, RoundLength, curDailyGift == null).ConvertAll(static r => new DailyGiftData(r)).ToArray();
    }

    /// <summary>The gifts of the monthly track. Starts a new track when the last one has been claimed.</summary>
    public IReadOnlyList<MonthGiftData> GetMonthGiftDatas()
    {
        if (curMonthGift is { Length: > 0 } track && !track[^1].Received) return track;
        MonthLoginDay = 0;
        return curMonthGift = Rows(TrackType, TrackLength, curMonthGift == null).ConvertAll(static r => new MonthGiftData(r)).ToArray();
    }

    /// <summary>Whether today's gift is still unclaimed.</summary>
    public bool CanGetDailyReward()
    {
        if (curDailyGift == null) return true;
        return !Days.IsToday(DailyGiftLastLoginTime) && DailyReceiveDay >= 0 && DailyReceiveDay < curDailyGift.Length
            && !curDailyGift[DailyReceiveDay].Received;
    }

    /// <summary>Grants today's gift and any track gift that falls due with it. Returns false, with nothing changed, when there is none today.</summary>
    /// <param name="day">The gift's index in the round, or -1.</param>
    /// <param name="track">The track gift's index, or -1.</param>
    public bool GetDailyMonthReward(bool isDouble, out int day, out int track)
    {
        (day, track) = (-1, -1);
        if (curDailyGift == null || !CanGetDailyReward()) return false;

        day = DailyReceiveDay;
        DailyGiftLastLoginTime = Time.Today;
        var isLast = day == curDailyGift.Length - 1;
        curDailyGift[day].GetReward(isDouble, !isLast);
        if (!isLast) DailyReceiveDay++;
        GetDailyGiftDatas();

        var gifts = GetMonthGiftDatas();
        MonthLoginDay++;
        for (var i = 0; i < gifts.Count; i++)
        {
            if (gifts[i].Received) continue;
            if (MonthLoginDay < gifts[i].Day) break;
            gifts[i].GetReward(false, false);
            track = i;
            GetMonthGiftDatas();
            break;
        }
        return true;
    }

    public void CheckAllReward()
    {
        foreach (var gift in curDailyGift ?? []) gift.CheckSpecialReward();
        foreach (var gift in curMonthGift ?? []) gift.CheckSpecialReward();
    }

    /// <summary>The first round has its own rows; when there are too few, those of the later rounds are used.</summary>
    static List<DailyGiftTableData> Rows(int type, int count, bool isFirst)
    {
        var rows = TableManager.Inst.GetSignRewardRoundDatas(type, isFirst ? 1 : 0);
        if (isFirst && rows.Count < count) rows = TableManager.Inst.GetSignRewardRoundDatas(type, 0);
        return rows[..Math.Min(count, rows.Count)];
    }
}
