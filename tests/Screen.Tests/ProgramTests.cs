using System.Diagnostics;

namespace Tarnmere.Screen.Tests;

/// <summary>The game as the player starts it.</summary>
public sealed class ProgramTests : IDisposable
{
    readonly string _home = Directory.CreateTempSubdirectory("tarnmere-home").FullName;

    [WindowFact]
    public void TheGameOpensOnceAndEndsWhenTheSystemAsks()
    {
        using var screen = new VirtualScreen(800, 1200);
        using var game = Start(screen);
        screen.Do("search", "--sync", "--onlyvisible", "--name", "^Tarnmere$");

        using var second = Start(screen);
        Assert.Equal("Tarnmere is already open.", second.StandardError.ReadToEnd().Trim());
        second.WaitForExit();
        Assert.Equal(1, second.ExitCode);

        using var ask = Process.Start("kill", ["-TERM", $"{game.Id}"]);
        Assert.True(game.WaitForExit(20_000), "The game did not end.");
        Assert.Equal("", game.StandardError.ReadToEnd());
        Assert.Equal(0, game.ExitCode);
    }

    Process Start(VirtualScreen screen)
    {
        var program = Path.Combine(ProjectFolder.Path, "src", "Desktop", "bin", "Debug", "net10.0", "Tarnmere.Desktop.dll");
        // However the test ends, no game goes on without it for long.
        return Process.Start(new ProcessStartInfo("timeout", ["60", Environment.ProcessPath!, program, "--silent"])
        {
            Environment = { ["DISPLAY"] = screen.Display, ["XDG_DATA_HOME"] = _home },
            RedirectStandardError = true,
        })!;
    }

    public void Dispose() => Directory.Delete(_home, recursive: true);
}
