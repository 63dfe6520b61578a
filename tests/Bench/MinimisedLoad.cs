namespace Tarnmere.Bench;

/// <summary>What the game costs at home while its window is minimised.</summary>
sealed class MinimisedLoad() : Figure("processor time while minimised", 5, "% of a core")
{
    static readonly TimeSpan Rest = TimeSpan.FromSeconds(8), Sample = TimeSpan.FromSeconds(2);

    protected override IEnumerable<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        using (var game = new StartedGame(folder))
        {
            Thread.Sleep(Rest);
            game.Minimise();
            for (var i = 0; i < 5; i++) yield return game.MeasureLoad(Sample) * 100;
        }
        Directory.Delete(folder, recursive: true);
    }
}
