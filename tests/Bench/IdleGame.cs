namespace Tarnmere.Bench;

/// <summary>
/// What the late game allocates while the player does nothing, with hints switched on. Now and then something happens all the same:
/// a fish sets off, a generator is charged. The quietest of many spans leaves that out, but nothing that recurs within a span.
/// </summary>
sealed class IdleGame(bool isOnBoard) : Figure($"memory allocated in a frame in which nothing happens, {(isOnBoard ? "on the board" : "at home")}", 0, "bytes")
{
    const int SettlingFrames = 600, AllFrames = 3000;

    /// <summary>A span holds a tick of every countdown, and on the board a search for a hint.</summary>
    int SpanFrames => isOnBoard ? 200 : 60;

    protected override IEnumerable<double> Measure()
    {
        using var game = new LateGameWindow();
        if (isOnBoard) game.GoToBoard();
        else game.ClearScreen();
        game.Run(SettlingFrames);
        var spans = BytesOfOne(SpanFrames, () => game.Run(SpanFrames), AllFrames / SpanFrames).ToArray();
        Console.Error.WriteLine($"  {spans.Count(static bytes => bytes > 0)} of {spans.Length} spans allocate, {spans.Sum() * SpanFrames:0} bytes in all");
        return [spans.Min()];
    }
}
