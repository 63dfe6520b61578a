namespace Tarnmere.Bench;

/// <summary>What the late game allocates while the player does nothing, with hints switched on.</summary>
sealed class IdleGame(bool isOnBoard) : Figure($"memory allocated in a frame in which nothing happens, {(isOnBoard ? "on the board" : "at home")}", 0, "bytes")
{
    /// <summary>Longer than the wait for a hint.</summary>
    const int Frames = 300;

    protected override IEnumerable<double> Measure()
    {
        using var game = new LateGameWindow();
        if (isOnBoard) game.GoToBoard();
        else game.ClearScreen();
        game.Run(Frames);
        foreach (var bytes in BytesOfOne(Frames, () => game.Run(Frames))) yield return bytes;
    }
}
