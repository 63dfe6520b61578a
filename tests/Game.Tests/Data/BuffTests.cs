using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Tests.Data.Items;

namespace Tarnmere.Game.Tests.Data;

public sealed class BuffTests : ItemFixture
{
    const AttrType Buff = AttrType.FreeEnergy;

    [Fact]
    public void ARunningBuffGetsLongerAndAnEndedOneStartsAfresh()
    {
        Player.AddBuff(Buff, 1800);
        Clock.Advance(1200);
        Player.AddBuff(Buff, 1800);
        Assert.Equal(2400, MinutesLeft() * 60);
        Clock.Advance(86400);
        Player.AddBuff(Buff, 600);
        Assert.Equal(600, MinutesLeft() * 60);
        Player.ClearBuff(Buff);
        Assert.Equal((false, default), (Player.IsInBuff(Buff), Player.GetBuffOverTime(Buff)));
    }

    [Theory]
    // Hours by which the clock changes ten minutes into a buff of half an hour: another time zone, another year.
    [InlineData(-8)]
    [InlineData(8)]
    [InlineData(-8760)]
    [InlineData(8760)]
    public void AChangedClockNeverExtendsABuff(int hours)
    {
        Player.AddBuff(Buff, 1800);
        Clock.Advance(600);
        Clock.SetNow(Clock.Now.AddHours(hours));
        Assert.False(Player.IsInBuff(Buff));
        // The next one works at once, and does not last until the old end.
        Player.AddBuff(Buff, 600);
        Assert.InRange(MinutesLeft(), 10, 40);
    }

    [Fact]
    public void AStartingBuffAppliesToItemsInTheBag()
    {
        var (boat, kitchen) = (Make<MergeGeneratorData>(Boat), Make<MergeMakerData>(Kitchen));
        for (var i = 0; i < 10; i++) Use(boat);
        kitchen.mIsWorking = true;
        kitchen.FinishMakeTime = Time.Now.AddHours(1);
        Player.PushItemToBag(boat);
        Player.PushItemToBag(kitchen);
        Player.AddBuff(AttrType.MakerFreeCD, 60);
        Assert.Equal((0, true), (boat.mEnableTimes, kitchen.FinishMakeTime < Time.Now));
        Player.AddBuff(AttrType.GenFreeCD, 60);
        Assert.Equal(10, boat.mEnableTimes);
    }

    /// <summary>Waits for the end of the buff.</summary>
    int MinutesLeft()
    {
        var now = Clock.Now;
        var minutes = 0;
        for (; Player.IsInBuff(Buff) && minutes < 100; minutes++) Clock.Advance(60);
        Clock.SetNow(now);
        return minutes;
    }
}
