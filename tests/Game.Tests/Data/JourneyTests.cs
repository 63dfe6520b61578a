using System.Globalization;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Tests.Data;

/// <summary>Players who travel, and players whose clock is wrong. The game is closed between two readings of the clock.</summary>
public sealed class JourneyTests : CalendarFixture
{
    public JourneyTests()
    {
        Write("DailyGiftTableData", ["ID | RewardIDs | GetDay | GiftType | IsFirstRound",
            .. Enumerable.Range(1, 7).Select(static day => $"{day} | 2=50 | {day} | 1 | 1")]);
        Load();
        SetLevel(6);
        Player.GetDailyGiftDatas();
    }

    /// <summary>An hour is an hour: 30 points of energy, and half of a buff that lasts two.</summary>
    [Theory]
    [InlineData("Tokyo to Los Angeles", "2027-05-05 10:00 +09", "2027-05-04 19:00 -07")]
    [InlineData("Los Angeles to Tokyo", "2027-05-04 18:00 -07", "2027-05-05 11:00 +09")]
    [InlineData("summer time begins", "2027-03-28 01:30 +01", "2027-03-28 03:30 +02")]
    [InlineData("summer time ends", "2027-10-31 02:30 +02", "2027-10-31 02:30 +01")]
    [InlineData("a year ahead, then corrected", "2028-05-05 10:00 +00", "2027-05-05 10:00 +00", "2027-05-05 11:00 +00")]
    [InlineData("a year behind, then corrected", "2027-05-05 10:00 +00", "2026-05-05 10:00 +00", "2027-05-05 11:00 +00")]
    [InlineData("an hour ahead, then corrected", "2027-05-05 10:00 +00", "2027-05-05 09:00 +00", "2027-05-05 10:00 +00")]
    [InlineData("the end of time, then corrected", "9999-12-31 23:00 +00", "2027-05-05 10:00 +00", "2027-05-05 11:00 +00")]
    public void EnergyAndBuffsGoOn(string journey, params string[] readings)
    {
        StartAt(readings[0]);
        Player.UseEnergy(Player.GetPlayerMoneyCount(AttrType.energy));
        Player.AddBuff(AttrType.GenFreeCD, 7200);
        foreach (var reading in readings[1..]) StartAt(reading);
        Assert.Equal((journey, 30, true), (journey, Player.GetPlayerMoneyCount(AttrType.energy), Player.IsInBuff(AttrType.GenFreeCD)));
        Clock.Advance(3601);
        Assert.False(Player.IsInBuff(AttrType.GenFreeCD));
    }

    [Theory]
    [InlineData("west and back", "+ - - + -",
        "2027-05-05 10:00 +09", "2027-05-04 18:00 -07", "2027-05-05 23:59 -07", "2027-05-06 00:01 -07", "2027-05-06 17:00 +09")]
    [InlineData("east and back", "+ + - - +",
        "2027-05-04 18:00 -07", "2027-05-05 10:30 +09", "2027-05-04 19:00 -07", "2027-05-05 10:00 -07", "2027-05-06 00:01 -07")]
    [InlineData("a year ahead for a moment", "+ + - - +",
        "2027-05-05 10:00 +00", "2028-05-05 10:00 +00", "2027-05-05 10:10 +00", "2027-05-07 10:00 +00", "2027-05-07 10:11 +00")]
    [InlineData("a year behind for a moment", "+ - - +",
        "2027-05-05 10:00 +00", "2026-05-05 10:00 +00", "2027-05-05 10:10 +00", "2027-05-06 00:01 +00")]
    public void NoDatePaysTwiceAndNoneIsLockedForLong(string journey, string gifts, params string[] readings)
    {
        var given = readings.Select(reading =>
        {
            StartAt(reading);
            return Player.GetDailyReward(false, out _, out _) ? "+" : "-";
        });
        Assert.Equal((journey, gifts), (journey, string.Join(' ', given)));
    }

    void StartAt(string reading)
    {
        Host.ClockGuard?.Save();
        Clock.SetNow(DateTimeOffset.ParseExact(reading, "yyyy-MM-dd HH:mm zz", CultureInfo.InvariantCulture));
        Host.ClockGuard = new SetBackGuard(Clock, Host.Preferences);
        Player.InitFromSave();
    }
}
