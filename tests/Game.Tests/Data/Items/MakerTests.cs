using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Tests.Data.Items;

public sealed class MakerTests : ItemFixture
{
    [Fact]
    public void AMakerTakesWhatStillFitsARecipe()
    {
        var kitchen = Make<MergeMakerData>(Kitchen);
        Assert.True(kitchen.CanMerge());
        Assert.Equal([(true, false), (true, false), (false, false), (true, true), (false, false)], new[] { Fish, Fish, Fish, Rice, Rice }.Select(Offer));
        Assert.False(kitchen.CanMerge());

        (bool Fits, bool Completes) Offer(int id)
        {
            var item = Make<MergeNormalData>(id);
            var fits = kitchen.CheckCanAddToKitchen(item, out var recipe);
            if (fits) kitchen.AddToKitchen(item, recipe);
            return (fits, recipe != null);
        }
    }

    [Fact]
    public void AMakingTurnsIngredientsIntoOneProduct()
    {
        var kitchen = Watch(Filled());
        Assert.True(kitchen.StartMaking());
        Assert.False(kitchen.StartMaking());
        Assert.Equal((false, true, false), (kitchen.HasInKichen(Sushi, false), kitchen.HasInKichen(Sushi, true), kitchen.HasInKichen(Fish, true)));
        Wait(kitchen, 299);
        Assert.Empty(Use(kitchen));
        Wait(kitchen, 1);
        Assert.Equal(["DuraingMaking", "MakingFinish"], Told);
        Assert.False(kitchen.CanPutIn());
        Assert.Equal([Sushi], Use(kitchen));
        Assert.Empty(Use(kitchen));
        // The recipe is still known, but there is nothing to make it of.
        Assert.False(kitchen.StartMaking());
        Assert.True(kitchen.CanPutIn() && kitchen.CanMerge());
    }

    [Theory]
    // Seconds by which the clock changes, seconds until the product is there.
    [InlineData(0, 300)]
    [InlineData(-365 * 86400, 300)]
    [InlineData(-3600, 300)]
    [InlineData(3600, 0)]
    public void AMakingEndsInTimeWhateverTheClockDoes(double shift, double seconds)
    {
        var (open, closed) = (Filled(), Filled());
        open.StartMaking();
        closed.StartMaking();
        Clock.SetNow(Clock.Now.AddSeconds(shift));
        Wait(open, 0);
        closed.InitFromSave();
        Wait(closed, 0);
        Wait(open, seconds);
        if (closed.NeedUpdate) closed.UpdateData(0, 0);
        Assert.Equal((Sushi, Sushi), (open.mProduction?.ID, closed.mProduction?.ID));
    }

    [Fact]
    public void FreeMakersFinishAtOnce()
    {
        var (started, loaded) = (Filled(), Filled());
        loaded.StartMaking();
        Player.AddBuff(AttrType.MakerFreeCD, 60);
        loaded.InitFromSave();
        started.StartMaking();
        Wait(started, 0);
        Assert.Equal((Sushi, Sushi), (started.mProduction?.ID, loaded.mProduction?.ID));
    }

    [Fact]
    public void ACancelledMakingLeavesTheIngredients()
    {
        var kitchen = Watch(Filled());
        kitchen.StartMaking();
        Assert.False(kitchen.TryRemoveFromKitchen(kitchen.mDatasInKitch![0]));
        kitchen.CancelMaking();
        Wait(kitchen, 1000);
        Wait(kitchen, 1000);
        Assert.Equal(["CancalFinish"], Told);
        var rice = kitchen.mDatasInKitch![2];
        Assert.True(kitchen.TryRemoveFromKitchen(rice));
        Assert.False(kitchen.TryRemoveFromKitchen(rice));
        Assert.Equal([Fish, Fish], kitchen.mDatasInKitch.Select(static i => i.ID));
        Assert.False(kitchen.StartMaking());
    }

    [Fact]
    public void AMakingWithoutARecipeKeepsTheIngredients()
    {
        var kitchen = Make<MergeMakerData>(Kitchen);
        kitchen.AddToKitchen(Make<MergeNormalData>(Rice), null);
        // As a save has it whose recipe is no longer in the tables.
        kitchen.mIsWorking = true;
        kitchen.FinishMakeTime = Time.Now.AddSeconds(-1);
        Assert.True(kitchen.InitFromSave());
        Assert.Equal((false, null, Rice), (kitchen.mIsWorking, kitchen.mProduction, Assert.Single(kitchen.mDatasInKitch!).ID));
    }

    [Fact]
    public void AMakerInsideItselfComesOut()
    {
        var kitchen = Make<MergeMakerData>(Kitchen);
        kitchen.mDatasInKitch = [kitchen, null!];
        kitchen.mProduction = kitchen;
        Assert.True(kitchen.InitFromSave());
        Assert.Empty(kitchen.mDatasInKitch);
        // A product may be of any kind, but it is a new item.
        Assert.False(kitchen.mProduction == kitchen || kitchen.mProduction!.HasSthInKichen());
    }

    static MergeMakerData Filled()
    {
        var kitchen = Make<MergeMakerData>(Kitchen);
        RecipeTableData? recipe = null;
        foreach (var id in new[] { Fish, Fish, Rice })
        {
            var item = Make<MergeNormalData>(id);
            Assert.True(kitchen.CheckCanAddToKitchen(item, out recipe));
            kitchen.AddToKitchen(item, recipe);
        }
        Assert.NotNull(recipe);
        return kitchen;
    }
}
