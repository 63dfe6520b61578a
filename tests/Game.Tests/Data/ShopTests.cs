using Tarnmere.Game.Core;

namespace Tarnmere.Game.Tests.Data;

public sealed class ShopTests : CalendarFixture
{
    public ShopTests()
    {
        var ids = ConstData.ShopDaily_ID1.Concat(ConstData.kGemShopGiftPool).Concat(ConstData.kDefaultHotSellNormalItem)
            .Append(ConstData.kDefaultGeneratorItem).Append(ConstData.kDefaultMakerItem).Distinct();
        Write("ItemInfo", ["ID | IconName | BuyPrice", .. ids.Select(static id => $"{id} | {id}=Fish | 40")]);
        Load();
        Listen(MessageType.RefreshDailyShop, MessageType.RefreshHotSellShop);
    }

    [Theory]
    // The offers of the day change at midnight, the others also at eight and at four.
    [InlineData("2027-05-05 09:30", "2027-05-05 15:59", 0, 0)]
    [InlineData("2027-05-05 00:00", "2027-05-05 07:00", 0, 0)]
    [InlineData("2027-05-04 16:00", "2027-05-05 09:30", 1, 1)]
    [InlineData("2027-05-05 07:59", "2027-05-05 08:01", 0, 1)]
    [InlineData("2027-12-31 23:59", "2028-01-01 00:01", 1, 1)]
    [InlineData("2028-02-28 12:00", "2028-02-29 12:00", 1, 1)]
    [InlineData("2027-05-05 12:00", "2028-05-05 12:00", 1, 1)]
    // A clock set back brings nothing.
    [InlineData("2027-05-05 09:30", "2027-05-05 03:00", 0, 0)]
    [InlineData("2031-05-05 09:30", "2027-05-05 09:30", 0, 0)]
    public void OffersChangeWithTheDayAndItsThirds(string before, string now, int daily, int hotSell)
    {
        Host.ClockGuard = new SetBackGuard(Clock, Host.Preferences);
        GoTo(before);
        Player.InitPlayerDataShopManager();
        Assert.Equal((1, 1), Changes());
        GoTo(now);
        for (var second = 0; second < 3; second++) Player.FlushClockUI();
        Assert.Equal((daily, hotSell), Changes());
    }

    [Fact]
    public void AfterTheClockWasSetBackTheNextChangeComesAsOnAnyDay()
    {
        GoTo("2031-05-05 09:30");
        Player.InitPlayerDataShopManager();
        GoTo("2027-05-05 09:30");
        Player.FlushClockUI();
        Changes();
        GoTo("2027-05-05 16:00:01");
        Player.FlushClockUI();
        Assert.Equal((0, 1), Changes());
        GoTo("2027-05-06 00:00:01");
        Player.FlushClockUI();
        Assert.Equal((1, 1), Changes());
    }

    /// <summary>The latest date that a save can hold, to which nothing can be added.</summary>
    [Fact]
    public void ARenewalInTheYear9999IsReplacedAtTheStart()
    {
        GoTo("2027-05-05 09:30");
        Player.mShopData.mLastHotSellRefreshTime = DateTime.MaxValue;
        Player.InitPlayerDataShopManager();
        Assert.Equal(new DateTime(2027, 5, 5, 16, 0, 0), Player.nextRefreshHotTime);
    }

    [Fact]
    public void TimeZoneChangesRenewOffersOncePerLocalDay()
    {
        Host.ClockGuard = new SetBackGuard(Clock, Host.Preferences);
        GoTo("2027-05-05 00:10", zone: 9);
        Player.InitPlayerDataShopManager();
        Changes();
        // The same moment nine hours to the west, then the way back.
        GoTo("2027-05-04 15:10", zone: 0);
        Player.FlushClockUI();
        GoTo("2027-05-04 23:59", zone: 0);
        Player.FlushClockUI();
        Assert.Equal(0, Changes().Daily);
        GoTo("2027-05-05 09:00", zone: 9);
        Player.FlushClockUI();
        Assert.Equal(0, Changes().Daily);
        GoTo("2027-05-06 00:00", zone: 9);
        Player.FlushClockUI();
        Assert.Equal(1, Changes().Daily);
    }

    [Fact]
    public void RefreshesCostMoreEachTimeUntilTheOffersExpire()
    {
        GoTo("2027-05-05 09:30");
        Player.InitPlayerDataShopManager();
        var prices = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            prices.Add(Player.GetGemShopRefreshPrice());
            Assert.True(Player.RefreshHotSaleShop(2));
        }
        Assert.True(Player.RefreshHotSaleShop(1));
        Assert.Equal([5, 10, 20, 40, 40], prices);
        Assert.Equal(40, Player.GetGemShopRefreshPrice());
        GoTo("2027-05-05 16:00:01");
        Player.FlushClockUI();
        Assert.Equal(5, Player.GetGemShopRefreshPrice());
    }

    [Fact]
    public void AFailedDrawKeepsTheOldOffers()
    {
        GoTo("2027-05-05 09:30");
        Player.InitPlayerDataShopManager();
        // Nobody orders anything, so the first three always sell.
        Assert.Equal(ConstData.kDefaultHotSellNormalItem.Order(), Player.GetHotSellItemInfos().Take(3).Select(static o => o.ID).Order());
        var offers = Player.GetHotSellItemInfos().ToList();
        Tables.mItemInfoTable!.Remove(ConstData.kDefaultMakerItem);
        Assert.False(Player.RefreshHotSaleShop(2));
        Assert.Equal(offers, Player.GetHotSellItemInfos());
        Assert.Equal(5, Player.GetGemShopRefreshPrice());
    }

    [Fact]
    public void ItemsMissingFromTheTablesAreNotSold()
    {
        GoTo("2027-05-05 09:30");
        Player.InitPlayerDataShopManager();
        Player.mShopData.HotSellItems[5] = Player.mShopData.HotSellItems[5] with { ID = 999999 };
        Player.InitPlayerDataShopManager();
        Assert.DoesNotContain(Player.GetHotSellItemInfos(), static o => o.ID == 999999);
    }

    [Fact]
    public void APurchaseCountsForItsOfferAlone()
    {
        GoTo("2027-05-05 09:30");
        Player.InitPlayerDataShopManager();
        Assert.True(Player.GemShopHasFreeRedPoint());
        Player.AfterBuyDailyShopInfo(2);
        Player.AfterBuyDailyShopInfo(5);
        Player.AfterBuyHotSellInfo(0);
        Assert.False(Player.GemShopHasFreeRedPoint());
        Assert.Equal([0, 0, 1, 0], Enumerable.Range(0, 4).Select(static i => Player.GetDailyShopInfo(i).HasBoughtTime));
        Assert.Equal((1, 3, 0),
            (Player.GetHotSellShopInfo(0).HasBoughtTime, Player.GetHotSellShopInfo(0).AllCanBought, Player.GetHotSellShopInfo(1).HasBoughtTime));
        GoTo("2027-05-06 09:30");
        Player.FlushClockUI();
        Assert.True(Player.GemShopHasFreeRedPoint());
    }

    (int Daily, int HotSell) Changes() => (Heard(MessageType.RefreshDailyShop), Heard(MessageType.RefreshHotSellShop));
}
