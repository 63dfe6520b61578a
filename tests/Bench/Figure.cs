namespace Tarnmere.Bench;

/// <summary>One row of the table: a subclass that measures it, and a line in Program.</summary>
/// <param name="name">What is measured.</param>
/// <param name="limit">What it may be at most.</param>
/// <param name="isLeast">The limit is what it must be at least.</param>
abstract class Figure(string name, double limit, string unit, bool isLeast = false)
{
    public string Name { get; } = name;
    public double Limit { get; } = limit;
    public string Unit { get; } = unit;
    public bool IsLeast { get; } = isLeast;

    /// <summary>Measured a few times, in turn with whatever it is compared with; the median counts.</summary>
    protected abstract IEnumerable<double> Measure();

    public double Median()
    {
        var values = Measure().Order().ToArray();
        return (values[(values.Length - 1) / 2] + values[values.Length / 2]) / 2;
    }

    /// <summary>Plays so many frames on a clock that only they move.</summary>
    protected static void Play(Host host, ManualClock clock, int frames, double frameSeconds = 1 / 60.0)
    {
        for (var i = 0; i < frames; i++)
        {
            clock.Advance(frameSeconds);
            host.RunFrame();
        }
    }

    /// <summary>Bytes that one turn allocates, measured over many. What the first ones allocate once does not count.</summary>
    protected static IEnumerable<double> BytesOfOne(int turns, Action run, int rounds = 5)
    {
        run();
        for (var round = 0; round < rounds; round++)
        {
            var before = GC.GetTotalAllocatedBytes(precise: true);
            run();
            yield return (GC.GetTotalAllocatedBytes(precise: true) - before) / (double)turns;
        }
    }

    /// <summary>Seconds that an action takes.</summary>
    public static double Time(Action action)
    {
        var clock = new SystemClock();
        var start = clock.Seconds;
        action();
        return clock.Seconds - start;
    }
}
