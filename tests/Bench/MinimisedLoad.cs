namespace Tarnmere.Bench;

/// <summary>What the late game costs at home while its window is minimised.</summary>
/// <param name="isRelative">Against the same scene shown, and not against a core.</param>
sealed class MinimisedLoad(bool isRelative)
    : Figure($"processor time while minimised, against {(isRelative ? "the same scene shown" : "a core")}", isRelative ? 10 : 5, "%")
{
    static readonly TimeSpan Rest = TimeSpan.FromSeconds(8), Sample = TimeSpan.FromSeconds(2);

    protected override IEnumerable<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        LateSave.CopyTo(folder);
        using (var game = new StartedGame(folder))
        {
            Thread.Sleep(Rest);
            var whole = isRelative ? game.MeasureLoad(Sample) : 1;
            game.Minimise();
            for (var i = 0; i < 5; i++) yield return game.MeasureLoad(Sample) / whole * 100;
        }
        Directory.Delete(folder, recursive: true);
    }
}
