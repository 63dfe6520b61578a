using System.Diagnostics;
using System.Globalization;
using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Home;

namespace Tarnmere.Bench;

/// <summary>Runs a measurement in a new process of this program, so that it finds no code compiled and no cache filled by an earlier one.</summary>
static class OwnProcess
{
    const string FigureSwitch = "--figure", LateSaveSwitch = "--late-save", WindowsSwitch = "--windows";

    public static double Measure(Figure figure) => double.Parse(Run(FigureSwitch, figure.Name)[^1], CultureInfo.InvariantCulture);

    public static void PlayLateSave() => Run(LateSaveSwitch);

    public static string[] OpenWindows() => Run(WindowsSwitch);

    /// <summary>Does the work if this process was started by one of the methods above, and returns whether it was.</summary>
    public static bool Serve(string[] arguments, Figure[] figures)
    {
        // Layouts name the game's classes.
        Vocabulary.Current.Add(typeof(GameBgLayer).Assembly);
        switch (arguments)
        {
            case [FigureSwitch, var name]:
                Console.WriteLine(figures.Single(figure => figure.Name == name).Median().ToString(CultureInfo.InvariantCulture));
                return true;
            case [LateSaveSwitch]:
                LateSave.Play();
                return true;
            case [WindowsSwitch]:
                FirstOpening.PrintRound();
                return true;
            default:
                return false;
        }
    }

    /// <summary>Returns the lines that the process has printed. Its remarks on the error stream reach the terminal.</summary>
    static string[] Run(params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(OwnProcess).Assembly.Location, .. arguments]) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0) throw new InvalidOperationException($"The measurement failed: {string.Join(' ', arguments)}");
        return output.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }
}
