namespace Tarnmere.Bench;

/// <summary>What the game holds once it rests at home and has released what only the start needed.</summary>
sealed class ResidentMemory() : Figure("resident memory at home", 400, "MB")
{
    static readonly TimeSpan Rest = TimeSpan.FromSeconds(20);

    protected override IEnumerable<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        using (var game = new StartedGame(folder))
        {
            Thread.Sleep(Rest);
            yield return game.ResidentBytes / (1024.0 * 1024);
        }
        Directory.Delete(folder, recursive: true);
    }
}
