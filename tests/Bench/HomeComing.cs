using System.Diagnostics;
using Tarnmere.Screen.Tests;

namespace Tarnmere.Bench;

/// <summary>From the command until the player can play, for somebody who has seen the film of the first start.</summary>
sealed class HomeComing() : Figure("from start to a playable home screen", 2.5, "s")
{
    const int Rounds = 5;

    protected override IEnumerable<double> Measure()
    {
        var home = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        var saves = Directory.CreateDirectory(Path.Combine(home, "Tarnmere", "saves")).FullName;
        File.WriteAllText(Path.Combine(saves, "preferences.json"), """{ "FirstEnterGame": 1 }""");
        Start(home);
        for (var round = 0; round < Rounds; round++) yield return Time(() => Start(home));
        Directory.Delete(home, recursive: true);
    }

    static void Start(string home)
    {
        using var game = Process.Start(new ProcessStartInfo(Path.Combine(ProjectFolder.Path, "play"), ["--verbose"])
        {
            Environment = { ["XDG_DATA_HOME"] = home },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        game.OutputDataReceived += static (_, _) => { };
        game.BeginOutputReadLine();
        string? line;
        do line = game.StandardError.ReadLine();
        while (line is not (null or "Home is open."));
        game.Kill();
        game.WaitForExit();
        if (line == null) throw new InvalidOperationException("./play ended before home was open.");
    }
}
