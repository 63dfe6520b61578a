namespace Tarnmere.Game.Tests.Board;

public sealed class DropTests
{
    [Fact]
    public void TwoEqualItemsMerge()
    {
        using var game = new BoardGame();
        game.Put(300101, 0, 0);
        game.Put(300101, 1, 0);
        game.Drag((0, 0), (1, 0));
        Assert.Equal((0, 300102), (game.IdAt(0, 0), game.IdAt(1, 0)));
    }
}
