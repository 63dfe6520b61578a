namespace Tarnmere.Bench;

/// <summary>Shows leaks. The first round does not count: it fills caches and compiles code.</summary>
sealed class MemoryGrowth() : Figure("growth of resident memory from the second such round to the tenth", 3, "%")
{
    const int Rounds = 10;

    protected override IEnumerable<double> Measure()
    {
        using var tour = new Tour(LateSave.Disk());
        var megabytes = Enumerable.Range(0, Rounds).Select(_ => tour.MakeRound()).ToArray();
        yield return (megabytes[^1] / megabytes[1] - 1) * 100;
    }
}
