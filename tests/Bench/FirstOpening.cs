using System.Globalization;

namespace Tarnmere.Bench;

/// <summary>Every window's first opening, each the median of a few processes; the worst window counts.</summary>
sealed class FirstOpening() : Figure("frame in which a window opens for the first time, worst of all, against the median", 6, "times")
{
    const int Rounds = 3, Named = 3;

    protected override IEnumerable<double> Measure()
    {
        var windows = Enumerable.Range(0, Rounds).SelectMany(static _ => OwnProcess.OpenWindows())
            .Select(static line => line.Split(' '))
            .GroupBy(static words => words[0], static words => double.Parse(words[1], CultureInfo.InvariantCulture))
            .Select(static window => (Name: window.Key, Times: window.Order().ElementAt(Rounds / 2)))
            .OrderByDescending(static window => window.Times).ToArray();
        Console.Error.WriteLine($"  {windows.Length} windows; the worst: {string.Join(", ", windows.Take(Named).Select(static w => $"{w.Name} {w.Times:0.0}"))}");
        yield return windows[0].Times;
    }
}
