using Tarnmere.Game.Data.SignIn;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    const int SignInLevel = 6;

    /// <inheritdoc cref="DailyGiftRoundData.GetDailyGiftDatas"/>
    public IReadOnlyList<DailyGiftData> GetDailyGiftDatas() => mDailyGiftRoundData.GetDailyGiftDatas();

    /// <inheritdoc cref="DailyGiftRoundData.GetMonthGiftDatas"/>
    public IReadOnlyList<MonthGiftData> GetMonthGiftDatas() => mDailyGiftRoundData.GetMonthGiftDatas();

    /// <summary>Exchanges special fish that exist no more, before the gifts are shown.</summary>
    public void CheckAllReward() => mDailyGiftRoundData.CheckAllReward();

    /// <summary>Whether a gift waits today. Beginners do not get any yet.</summary>
    public bool CanGetDailyReward() => GetPlayerLevel() >= SignInLevel && mDailyGiftRoundData.CanGetDailyReward();

    /// <inheritdoc cref="DailyGiftRoundData.GetDailyMonthReward"/>
    public bool GetDailyReward(bool isDouble, out int day, out int track)
    {
        if (!mDailyGiftRoundData.GetDailyMonthReward(isDouble, out day, out track)) return false;
        Save(PlayerSaveDataEnum.PlayerBaseData);
        Save(PlayerSaveDataEnum.DailyGiftData);
        return true;
    }

    /// <summary>The place in the round of the gift that comes next.</summary>
    public int GetCurDailyReward() => mDailyGiftRoundData.DailyReceiveDay;

    /// <summary>Gifts taken on the present long track.</summary>
    public int GetMonthLoginDays() => mDailyGiftRoundData.MonthLoginDay;

    /// <summary>How many of them the whole track takes.</summary>
    public int GetMonthLoginAllDays() => GetMonthGiftDatas() is { Count: > 0 } track ? track[^1].Day : 30;
}
