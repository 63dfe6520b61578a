using Tarnmere.Game.Data.SignIn;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    const int SignInLevel = 6;

    /// <inheritdoc cref="DailyGiftRoundData.GetDailyGiftDatas"/>
    public IReadOnlyList<DailyGiftData> GetDailyGiftDatas() => mDailyGiftRoundData.GetDailyGiftDatas();

    /// <inheritdoc cref="DailyGiftRoundData.GetMonthGiftDatas"/>
    public IReadOnlyList<MonthGiftData> GetMonthGiftDatas() => mDailyGiftRoundData.GetMonthGiftDatas();

    /// <summary>Replaces special fish that are missing from the table. Call it before showing the gifts.</summary>
    public void CheckAllReward() => mDailyGiftRoundData.CheckAllReward();

    /// <summary>Whether today's gift can be claimed. Always false below <see cref="SignInLevel"/>.</summary>
    public bool CanGetDailyReward() => GetPlayerLevel() >= SignInLevel && mDailyGiftRoundData.CanGetDailyReward();

    /// <inheritdoc cref="DailyGiftRoundData.GetDailyMonthReward"/>
    public bool GetDailyReward(bool isDouble, out int day, out int track)
    {
        if (!mDailyGiftRoundData.GetDailyMonthReward(isDouble, out day, out track)) return false;
        Save(PlayerSaveDataEnum.PlayerBaseData);
        Save(PlayerSaveDataEnum.DailyGiftData);
        return true;
    }

    /// <summary>The index of the next gift in the seven-day round.</summary>
    public int GetCurDailyReward() => mDailyGiftRoundData.DailyReceiveDay;

    /// <summary>Claims counted on the current monthly track.</summary>
    public int GetMonthLoginDays() => mDailyGiftRoundData.MonthLoginDay;

    /// <summary>Claims needed to finish the monthly track.</summary>
    public int GetMonthLoginAllDays() => GetMonthGiftDatas() is { Count: > 0 } track ? track[^1].Day : 30;
}
