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

    /// <summary>Seconds that an action takes.</summary>
    public static double Time(Action action)
    {
        var clock = new SystemClock();
        var start = clock.Seconds;
        action();
        return clock.Seconds - start;
    }
}
