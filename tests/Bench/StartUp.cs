using System.Diagnostics;

namespace Tarnmere.Bench;

/// <summary>From the command to the open window, everything built.</summary>
sealed class StartUp() : Figure("./play with nothing to rebuild, until its window opens", 1, "s")
{
    const int Rounds = 5;

    protected override IEnumerable<double> Measure()
    {
        // The first start may still have to build.
        Start();
        for (var round = 0; round < Rounds; round++) yield return Time(Start);
    }

    static void Start()
    {
        var home = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        using var game = Process.Start(new ProcessStartInfo(Path.Combine(ProjectFolder.Path, "play"))
        {
            Environment = { ["XDG_DATA_HOME"] = home },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        using var search =
            Process.Start(new ProcessStartInfo("xdotool", ["search", "--sync", "--onlyvisible", "--name", "^Tarnmere$"]) { RedirectStandardOutput = true })!;
        Task.WaitAny(search.WaitForExitAsync(), game.WaitForExitAsync());
        var hasOpened = search.HasExited;
        foreach (var process in new[] { search, game })
        {
            process.Kill();
            process.WaitForExit();
        }
        Directory.Delete(home, recursive: true);
        if (!hasOpened) throw new InvalidOperationException("./play ended without a window.");
    }
}
