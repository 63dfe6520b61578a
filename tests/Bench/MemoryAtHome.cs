namespace Tarnmere.Bench;

/// <summary>What the game holds once it rests at home and has released what only the start needed.</summary>
sealed class MemoryAtHome() : Figure("resident memory of ./play at home, late game", 400, "MB")
{
    static readonly TimeSpan Rest = TimeSpan.FromSeconds(20);

    protected override IEnumerable<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        LateSave.CopyTo(folder);
        using (var game = new StartedGame(folder))
        {
            Thread.Sleep(Rest);
            yield return game.ResidentBytes / 1e6;
        }
        Directory.Delete(folder, recursive: true);
    }
}
