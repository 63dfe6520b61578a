using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Tests.Data;

public sealed class SignInTests : CalendarFixture
{
    public SignInTests()
    {
        string[] gifts = ["ID | RewardIDs | GetDay | CanDouble | GiftType | IsFirstRound"];
        for (var day = 1; day <= 7; day++) gifts = [.. gifts, $"{day} | 2=50 | {day} | 1 | 1 | 1", $"{10 + day} | 2=70 | {day} | 0 | 1 | 0"];
        int[] due = [2, 4, 6, 8];
        for (var i = 0; i < 4; i++) gifts = [.. gifts, $"{20 + i} | 3={i + 1} | {due[i]} | 0 | 2 | 0"];
        Write("DailyGiftTableData", gifts);
        Write("FishDataTable", "ID | Lv | GetAquariumNum", "1001 | 1 | 5", "2001 | -1 | 5", "2002 | -1 | 5");
        Write("FishBowlTable", "ID | MaxProsperity", "1001 | 100000");
        Load();
        SetLevel(6);
        Player.GetDailyGiftDatas();
    }

    [Theory]
    [InlineData("2027-05-05 00:01", "2027-05-05 23:59", false)]
    [InlineData("2027-05-05 23:59", "2027-05-06 00:00", true)]
    [InlineData("2027-05-05 12:00", "2027-05-09 12:00", true)]
    [InlineData("2027-12-31 12:00", "2028-01-01 00:00", true)]
    [InlineData("2028-02-29 12:00", "2028-03-01 12:00", true)]
    [InlineData("2027-05-05 12:00", "2028-05-05 12:00", true)]
    [InlineData("2027-05-05 12:00", "2027-05-04 12:00", false)]
    [InlineData("2031-05-05 12:00", "2027-05-05 12:00", false)]
    public void ThereIsOneGiftADay(string first, string second, bool isGiven)
    {
        Host.ClockGuard = new SetBackGuard(Clock, Host.Preferences);
        GoTo(first);
        Assert.True(Claim());
        Assert.False(Claim());
        GoTo(second);
        Assert.Equal(isGiven, Player.CanGetDailyReward());
        Assert.Equal(isGiven, Claim());
        // Whatever the clock said, nobody waits longer than two days.
        Clock.Advance(TimeSpan.FromDays(2).TotalSeconds);
        Assert.True(Claim());
    }

    [Fact]
    public void ARoundAndTheLongTrackRestartAfterTheirLastGift()
    {
        List<(int, int)> given = [];
        for (var day = 0; day < 9; day++)
        {
            Assert.True(Player.GetDailyReward(false, out var place, out var track));
            given.Add((place, track));
            // Days without a gift do not count.
            Clock.SetNow(Clock.Now.AddDays(1 + day % 3));
        }
        Assert.Equal([(0, -1), (1, 0), (2, -1), (3, 1), (4, -1), (5, 2), (6, -1), (0, 3), (1, -1)], given);
        Assert.Equal(7 * 50 + 2 * 70, Gold);
        Assert.Equal((2, 1, 8), (Player.GetCurDailyReward(), Player.GetMonthLoginDays(), Player.GetMonthLoginAllDays()));
    }

    [Fact]
    public void AVideoDoublesGoldButNoFish()
    {
        var gift = Player.GetDailyGiftDatas()[0];
        gift.RewardIDCounts[1001] = 1;
        Assert.True(Player.GetDailyReward(true, out _, out _));
        Assert.Equal(100, Gold);
        Assert.Equal(1, Player.GetAquariumAllFishDic(Player.GetCurAquariumId())![1001]);
    }

    [Fact]
    public void ARemovedSpecialFishIsReplaced()
    {
        var gift = Player.GetDailyGiftDatas()[3];
        gift.RewardIDCounts[5077] = 1;
        Player.CheckAllReward();
        Assert.Equal([(int)AttrType.gold, 2001], gift.RewardIDCounts.Keys);
    }

    [Fact]
    public void BeginnersGetNoGiftsYet()
    {
        SetLevel(5);
        Assert.False(Player.CanGetDailyReward());
    }

    static bool Claim() => Player.GetDailyReward(false, out _, out _);
}
