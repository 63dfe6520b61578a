namespace Tarnmere.Game.Data.SignIn;

/// <summary>The save section of the daily gifts.</summary>
[Serializable]
public sealed partial class DailyGiftRoundData
{
    /// <summary>The date of the latest claim.</summary>
    public DateTime DailyGiftLastLoginTime;

    /// <summary>Which gift of the round comes next, from 0 to 6.</summary>
    public int DailyReceiveDay;

    /// <summary>Claims since the current track began.</summary>
    public int MonthLoginDay;

    /// <summary>The seven gifts of the round; null before the first.</summary>
    public DailyGiftData[]? curDailyGift;

    /// <summary>The four gifts of the track; null before the first.</summary>
    public MonthGiftData[]? curMonthGift;
}
