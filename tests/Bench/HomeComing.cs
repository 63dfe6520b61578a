namespace Tarnmere.Bench;

/// <summary>From the command until the player can play.</summary>
sealed class HomeComing() : Figure("from start to a playable home screen, late game", 2, "s")
{
    const int Rounds = 7;

    protected override IEnumerable<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        LateSave.CopyTo(folder);
        // The first start may still have to build.
        new StartedGame(folder).Dispose();
        for (var round = 0; round < Rounds; round++)
        {
            StartedGame game = null!;
            yield return Time(() => game = new StartedGame(folder));
            game.Dispose();
        }
        Directory.Delete(folder, recursive: true);
    }
}
