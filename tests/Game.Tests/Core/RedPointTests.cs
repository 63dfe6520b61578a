using RedPoint;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Tests.Core;

public class RedPointTests : EngineFixture
{
    const string Dice = ConstData.kMonopolyDice, Board = ConstData.kMonopolyRoot, Spatula = ConstData.kKitchenOrderGameSpatula;

    readonly RedPointManager _dots = RedPointManager.Inst;
    readonly List<int> _told = [];

    [Fact]
    public void AButtonShowsWhatWaitsAnywhereBehindIt()
    {
        Assert.True(_dots.RegistCallBack(Board, _told.Add));
        // A listener may ask for other places: they are up to date already.
        _dots.RegistCallBack("Root", _ => _told.Add(100 + _dots.GetRedPointCount(Dice)));
        _dots.AddRedPointCount(Dice, 2);
        _dots.AddRedPointCount(Spatula, 3);
        Assert.Equal([0, 100, 102, 2, 102], _told);
        Assert.Equal((5, 5, 2), (_dots.GetRedPointCount("Root"), _dots.GetRedPointCount("Root|Activity"), _dots.GetRedPointCount(Board)));

        _dots.UnRegistAllCallBack("Root");
        _dots.UnRegistCallBack(Board, _told.Add);
        _dots.AddRedPointCount(Dice, 1);
        Assert.Equal(5, _told.Count);
    }

    [Theory]
    [InlineData(-2, false, 1)]
    [InlineData(-5, false, 0)]
    [InlineData(7, true, 0)]
    public void ACountNeverFallsBelowZero(int delta, bool clear, int left)
    {
        _dots.AddRedPointCount(Dice, 4);
        _dots.AddRedPointCount(Spatula, 3);
        _dots.AddRedPointCount(Spatula, delta, clear);
        Assert.Equal((left, left + 4), (_dots.GetRedPointCount(Spatula), _dots.GetRedPointCount("Root")));
    }

    [Fact]
    public void OnlyNamedPlacesAreCounted()
    {
        _dots.AddRedPointCount(Dice, 0, true);
        _dots.AddRedPointCount("", 1);
        Assert.False(_dots.RegistCallBack("", _told.Add));
        _dots.AddRedPointCount(Dice, 1);
        _dots.AddRedPointCount(Board, 1);
        Assert.Equal(1, _dots.GetRedPointCount("Root"));
        _dots.InsertNode(Board);
        _dots.AddRedPointCount(Board, 1);
        Assert.Equal(2, _dots.GetRedPointCount("Root"));
    }

    [Theory]
    [InlineData(false, 1, 4)]
    [InlineData(true, 0, 3)]
    public void APlaceGoesAloneOrWithAllBelowIt(bool withChildren, int there, int above)
    {
        _dots.InsertNode(Board);
        _dots.AddRedPointCount(Board, 2);
        _dots.AddRedPointCount(Dice, 1);
        _dots.AddRedPointCount(Spatula, 3);
        _dots.RegistCallBack("Root", _told.Add);
        _dots.DeleteNode(Board, withChildren);
        Assert.Equal((there, above), (_dots.GetRedPointCount(Board), _dots.GetRedPointCount("Root")));
        Assert.Equal([6, above], _told);
    }
}
