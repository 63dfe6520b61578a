using System.Globalization;
using Tarnmere.Game.UI;

namespace Tarnmere.Bench;

/// <summary>
/// Opens every window once, at home in a late game. Of each it takes the slowest frame from the request to the end of the opening
/// motion, so that work which is only put off by a frame still counts. A window's figure is the median of a few processes.
/// </summary>
sealed class FirstOpening() : Figure("frame in which a window opens for the first time, worst of all, against the median", 6, "times")
{
    const int Rounds = 3, Named = 3, BoardFrames = 300;

    /// <summary>One round: prints a line for each window, with its type and its figure.</summary>
    public static void PrintRound()
    {
        var slowest = OpenAll();
        var median = MedianOnBoard();
        foreach (var (type, seconds) in slowest) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{type} {seconds / median}"));
    }

    protected override IEnumerable<double> Measure()
    {
        var windows = Enumerable.Range(0, Rounds).SelectMany(static _ => OwnProcess.OpenWindows())
            .Select(static line => line.Split(' '))
            .GroupBy(static words => words[0], static words => double.Parse(words[1], CultureInfo.InvariantCulture))
            .Select(static window => (Name: window.Key, Times: window.Order().ElementAt(Rounds / 2)))
            .OrderByDescending(static window => window.Times).ToArray();
        var worst = windows.Take(Named).Select(static window => $"{window.Name} {window.Times:0.0}");
        Console.Error.WriteLine($"  {windows.Length} windows; the worst: {string.Join(", ", worst)}");
        yield return windows[0].Times;
    }

    static Dictionary<WindowType, double> OpenAll()
    {
        using var game = new LateGameWindow();
        game.ClearScreen();
        // The logo is the start itself, which has a figure of its own: there is no running game yet that could stutter.
        foreach (var type in LateGameWindow.Types.Where(type => type != WindowType.LogoWnd && !game.Openings.ContainsKey(type)))
        {
            WindowSamples.Open(type);
            game.RunUntil(() => game.Openings.ContainsKey(type), $"{type} does not open.");
            game.ClearScreen();
        }
        return game.Openings.ToDictionary(static opening => opening.Key, opening => game.SecondsOf(opening.Value).Max());
    }

    /// <summary>Most play is on the board, whose frames are cheaper than those of home.</summary>
    static double MedianOnBoard()
    {
        using var game = new LateGameWindow();
        game.GoToBoard();
        game.Run(BoardFrames);
        return game.SecondsOf(^BoardFrames..).Order().ElementAt(BoardFrames / 2);
    }
}
