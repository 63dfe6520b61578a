using RedPoint;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Tests.Core;

public class RedPointTests : EngineFixture
{
    const string Dice = ConstData.kMonopolyDice, Board = ConstData.kMonopolyRoot, Spatula = ConstData.kKitchenOrderGameSpatula;

    readonly List<int> _told = [];

    static RedPointManager Dots => RedPointManager.Inst;

    [Fact]
    public void AButtonShowsWhatWaitsAnywhereBehindIt()
    {
        Assert.True(Dots.RegistCallBack(Board, _told.Add));
        // A listener may ask for other places: they are up to date already.
        Dots.RegistCallBack("Root", _ => _told.Add(100 + Dots.GetRedPointCount(Dice)));
        Dots.AddRedPointCount(Dice, 2);
        Dots.AddRedPointCount(Spatula, 3);
        Assert.Equal([0, 100, 102, 2, 102], _told);
        Assert.Equal((5, 5, 2), (Dots.GetRedPointCount("Root"), Dots.GetRedPointCount("Root|Activity"), Dots.GetRedPointCount(Board)));

        Dots.UnRegistAllCallBack("Root");
        Dots.UnRegistCallBack(Board, _told.Add);
        Dots.AddRedPointCount(Dice, 1);
        Assert.Equal(5, _told.Count);
    }

    [Theory]
    [InlineData(-2, false, 1)]
    [InlineData(-5, false, 0)]
    [InlineData(7, true, 0)]
    public void ACountNeverFallsBelowZero(int delta, bool clear, int left)
    {
        Dots.AddRedPointCount(Dice, 4);
        Dots.AddRedPointCount(Spatula, 3);
        Dots.AddRedPointCount(Spatula, delta, clear);
        Assert.Equal((left, left + 4), (Dots.GetRedPointCount(Spatula), Dots.GetRedPointCount("Root")));
    }

    [Fact]
    public void OnlyNamedPlacesAreCounted()
    {
        Dots.AddRedPointCount(Dice, 0, true);
        Dots.AddRedPointCount("", 1);
        Assert.False(Dots.RegistCallBack("", _told.Add));
        Dots.AddRedPointCount(Dice, 1);
        Dots.AddRedPointCount(Board, 1);
        Assert.Equal(1, Dots.GetRedPointCount("Root"));
        Dots.InsertNode(Board);
        Dots.AddRedPointCount(Board, 1);
        Assert.Equal(2, Dots.GetRedPointCount("Root"));
    }

    [Theory]
    [InlineData(false, 1, 4)]
    [InlineData(true, 0, 3)]
    public void APlaceGoesAloneOrWithAllBelowIt(bool withChildren, int there, int above)
    {
        Dots.InsertNode(Board);
        Dots.AddRedPointCount(Board, 2);
        Dots.AddRedPointCount(Dice, 1);
        Dots.AddRedPointCount(Spatula, 3);
        Dots.RegistCallBack("Root", _told.Add);
        Dots.DeleteNode(Board, withChildren);
        Assert.Equal((there, above), (Dots.GetRedPointCount(Board), Dots.GetRedPointCount("Root")));
        Assert.Equal([6, above], _told);
    }
}
