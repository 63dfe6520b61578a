using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Tests.Data.Items;

public sealed class GeneratorTests : ItemFixture
{
    const double Year = 365 * 86400;

    [Theory]
    // The rest brings five charges, then one comes every two minutes.
    [InlineData(Net, 599, 0)]
    [InlineData(Net, 600, 5)]
    [InlineData(Boat, 600, 5)]
    [InlineData(Boat, 719, 5)]
    [InlineData(Boat, 720, 6)]
    [InlineData(Boat, 30 * 86400, 10)]
    public void ChargesRecoverAfterACoolDownOnTheBoardAndOffline(int id, double seconds, int charges)
    {
        var (open, closed) = (Emptied(id), Emptied(id));
        Wait(open, Math.Min(seconds, 600));
        Wait(open, seconds - Math.Min(seconds, 600));
        closed.InitFromSave();
        Assert.Equal((charges, charges), (open.mEnableTimes, closed.mEnableTimes));
        Assert.Equal(charges == 0, open.IsInHardCD());
        // What is full waits for nothing.
        Assert.Equal(charges < (id == Net ? 5 : 10), open.NeedUpdate);
    }

    [Theory]
    // Another time zone, and clocks set wrong by a year, while the generator rests and while it is missing some charges.
    [InlineData(-8 * 3600)]
    [InlineData(8 * 3600)]
    [InlineData(-Year)]
    [InlineData(Year)]
    public void AChangedClockNeitherLocksAGeneratorNorOverfillsIt(double shift)
    {
        foreach (var isClosed in new[] { false, true })
        {
            var (resting, started) = (Emptied(Boat), Make<MergeGeneratorData>(Boat));
            Use(started);
            Clock.SetNow(Clock.Now.AddSeconds(shift));
            foreach (var boat in new[] { resting, started })
                if (isClosed) boat.InitFromSave();
                else Wait(boat, 0);
            Wait(resting, 600);
            Wait(started, 0);
            Assert.InRange(resting.mEnableTimes, 5, 10);
            Assert.NotEmpty(Use(resting));
            Assert.Equal(10, started.mEnableTimes);
            Clock.SetNow(Clock.Now.AddSeconds(-shift));
        }
    }

    [Fact]
    public void EachTapRestartsTheWaitForACharge()
    {
        var boat = Make<MergeGeneratorData>(Boat);
        Use(boat);
        Wait(boat, 100);
        Use(boat);
        Wait(boat, 119);
        Assert.Equal(8, boat.mEnableTimes);
        Wait(boat, 1);
        Assert.Equal(9, boat.mEnableTimes);
    }

    [Fact]
    public void GemsAndVideosShortenACoolDown()
    {
        var boat = Watch(Emptied(Boat));
        Assert.Equal(20, boat.GetCDNeedGem());
        Wait(boat, 100);
        boat.ReduceCDByAd();
        Assert.Equal((7, true), (boat.GetCDNeedGem(), boat.IsInHardCD()));
        boat.ReduceCDByAd();
        Assert.Equal((0, false, 5), (boat.GetCDNeedGem(), boat.IsInHardCD(), boat.mEnableTimes));
        Wait(boat, 120);
        Assert.Equal(6, boat.mEnableTimes);
        Assert.Equal(["UpdateHardCDUI", "KillPartofHardCD", "KillAllHardCD"], Told);
        // The clock goes back behind the rest that was paid off.
        Clock.SetNow(Clock.Now.AddHours(-1));
        boat.InitFromSave();
        Assert.Equal(6, boat.mEnableTimes);
    }

    [Fact]
    public void TappingDuringACoolDownShowsAToast()
    {
        Listen(MessageType.GeneratorInCD, MessageType.PrintInfo);
        var net = Emptied(Net);
        Assert.Empty(Use(net));
        Assert.Equal((1, 1, 0), (Heard(MessageType.GeneratorInCD), Heard(MessageType.PrintInfo), net.mEnableTimes));
    }

    [Fact]
    public void FreeGeneratorsKeepTheirChargesAndGoOnAfterwards()
    {
        var (onBoard, loadedMeanwhile) = (Emptied(Boat), Emptied(Boat));
        Player.AddBuff(AttrType.GenFreeCD, 60);
        onBoard.GenCDBuff();
        loadedMeanwhile.InitFromSave();
        for (var i = 0; i < 20; i++) Assert.NotEmpty(Use(onBoard));
        Assert.Equal(10, onBoard.mEnableTimes);
        Clock.Advance(60);
        onBoard.RemoveGenCDBuff();
        loadedMeanwhile.RemoveGenCDBuff();
        Assert.Equal((10, 5), (onBoard.mEnableTimes, loadedMeanwhile.mEnableTimes));
        Wait(loadedMeanwhile, 120);
        Assert.Equal(6, loadedMeanwhile.mEnableTimes);
    }

    [Fact]
    public void AGeneratorListsItsChains()
    {
        var types = Make<MergeGeneratorData>(Boat).CanProduceMergeType()!;
        Assert.Equal([3001, 3002], types);
        ListPool<int>.Inst.Release(types);
    }

    [Fact]
    public void ACoolDownAllocatesNothing()
    {
        var boat = Emptied(Boat);
        var left = 0f;
        boat.RegistDoUI(i => left = i.param2);
        boat.UpdateData(0, 0);
        Assert.Equal(0, Allocated(() => boat.UpdateData(0, 0)));
        Assert.Equal(600, left);
    }

    static MergeGeneratorData Emptied(int id)
    {
        var generator = Make<MergeGeneratorData>(id);
        while (!generator.IsInHardCD()) Assert.NotEmpty(Use(generator));
        return generator;
    }
}
