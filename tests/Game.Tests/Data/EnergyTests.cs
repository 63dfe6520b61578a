using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Tests.Data;

public class EnergyTests : CalendarFixture
{
    static int Energy => Player.GetPlayerMoneyCount(AttrType.energy);
    static string Next => $"{Player.mPlayerData.NextRecoverEnergy:yyyy-MM-dd HH:mm:ss}";

    const string Never = "0001-01-01 00:00:00";

    static void Have(int energy, string next = "2027-05-05 12:00") => Have(energy, DateTime.Parse(next, System.Globalization.CultureInfo.InvariantCulture));
    static void Have(int energy, DateTime next) => (Player.mPlayerData.mPlayerMoney[AttrType.energy], Player.mPlayerData.NextRecoverEnergy) = (energy, next);

    [Theory]
    [InlineData(40, "2027-05-05 11:59:59", 40, "2027-05-05 12:00:00")]
    [InlineData(40, "2027-05-05 12:00:00", 41, "2027-05-05 12:02:00")]
    [InlineData(40, "2027-05-05 12:05:10", 43, "2027-05-05 12:06:00")]
    [InlineData(40, "2027-05-05 14:00:00", 100, Never)]
    [InlineData(40, "2127-05-05 14:00:00", 100, Never)]
    // The clock was set back: nobody waits longer than for one point.
    [InlineData(40, "2027-05-05 11:00:00", 40, "2027-05-05 11:02:00")]
    [InlineData(140, "2027-05-06 12:00:00", 140, "2027-05-05 12:00:00")]
    public void EnergyComesBackWhileTheGameIsClosed(int energy, string now, int expected, string next)
    {
        Have(energy);
        GoTo(now);
        Player.InitFromSave();
        Assert.Equal((expected, next), (Energy, Next));
        Player.InitFromSave();
        Assert.Equal(expected, Energy);
    }

    [Fact]
    public void EnergyComesBackPointByPointUntilTheLimit()
    {
        Have(100, default(DateTime));
        GoTo("2027-05-05 10:00");
        Player.UseEnergy(5);
        Assert.Equal((95, "2027-05-05 10:02:00"), (Energy, Next));

        GoTo("2027-05-05 10:01:59");
        Assert.True(Player.TryRecoverEnergy());
        Assert.Equal(95, Energy);
        GoTo("2027-05-05 10:04:30");
        Assert.True(Player.TryRecoverEnergy());
        Assert.Equal((97, "2027-05-05 10:06:00"), (Energy, Next));
        // The machine slept with the game open.
        GoTo("2027-05-09 10:00");
        Assert.False(Player.TryRecoverEnergy());
        Assert.Equal(100, Energy);
        // A clock that goes back takes nothing away.
        Player.UseEnergy(1);
        GoTo("2027-05-01 10:00");
        Assert.True(Player.TryRecoverEnergy());
        Assert.Equal((99, new DateTime(2027, 5, 1, 10, 2, 0)), (Energy, Player.GetNextRecoverEnergyTime()));
    }

    /// <summary>The first tap after that may come before the clock's next beat.</summary>
    [Theory]
    [InlineData(-1, 69)]
    [InlineData(30, 100)]
    [InlineData(100, 170)]
    public void WhatComesBackWhileTheMachineSleepsIsNotLost(int change, int expected)
    {
        Have(40);
        GoTo("2027-05-05 12:59");
        Player.AddMoney(change, AttrType.energy, RefreshUI: true);
        Player.TryRecoverEnergy();
        Assert.Equal(expected, Energy);
    }

    [Fact]
    public void ARaisedLimitAddsUpAndEnds()
    {
        Have(100, default(DateTime));
        GoTo("2027-05-05 10:00");
        Player.AddReward((int)AttrType.EnergyMaximum, 2, refresh: true);
        Player.AddEnergyMax(3);
        Assert.Equal((150, new DateTime(2027, 5, 10, 10, 0, 0)), (Player.GetEnergyMaxValue(), Player.GetEnergyMaxTimeEnd()));
        GoTo("2027-05-05 10:02");
        Assert.True(Player.TryRecoverEnergy());
        Assert.Equal(101, Energy);
        GoTo("2027-05-10 10:00");
        Assert.Equal((100, Never), (Player.GetEnergyMaxValue(), Next));
        Assert.False(Player.TryRecoverEnergy());
        Assert.Equal(101, Energy);

        Player.AddEnergyMax(1);
        GoTo("2027-05-10 10:01");
        Player.CloseEnergyMax();
        Assert.Equal((100, default(DateTime), Never), (Player.GetEnergyMaxValue(), Player.GetEnergyMaxTimeEnd(), Next));

        // A clock that is a year behind takes nothing from it.
        GoTo("2028-05-05 10:00");
        Player.AddEnergyMax(7);
        GoTo("2027-05-05 10:00");
        Player.InitFromSave();
        Assert.Equal(new DateTime(2028, 5, 12, 10, 0, 0), Player.GetEnergyMaxTimeEnd());
    }

    [Fact]
    public void EnergyCostsMoreWithEachPurchaseOfADay()
    {
        GoTo("2027-12-31 22:00");
        Assert.Equal([0, 10, 20, 40, 80, 80], Enumerable.Range(0, 6).Select(_ => Buy()));
        GoTo("2028-01-01 00:00");
        Assert.Equal([10, 20, 40, 80], Enumerable.Range(0, 4).Select(_ => Buy()));
        // Another time zone, in which it is yesterday again.
        GoTo("2027-12-31 20:00", zone: -4);
        Assert.Equal([10, 20], Enumerable.Range(0, 2).Select(_ => Buy()));

        static int Buy()
        {
            var price = Player.GetEnergyBuyGemCost();
            Player.AfterBuyEnergyByGem();
            return price;
        }
    }

    [Fact]
    public void FreeEnergyCostsNothing()
    {
        Player.AddBuff(AttrType.FreeEnergy, 60);
        Player.UseEnergy(5);
        Assert.Equal(100, Energy);
    }
}
