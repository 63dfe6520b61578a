using System.Diagnostics;

namespace Tarnmere.Bench;

/// <summary>The game started by a player who has seen the film of the first start, from the command on until home can be played.</summary>
sealed class StartedGame : IDisposable
{
    readonly Process _process;

    /// <param name="folder">Where the player's progress is kept.</param>
    public StartedGame(string folder)
    {
        var saves = Directory.CreateDirectory(Path.Combine(folder, "Tarnmere", "saves")).FullName;
        var preferences = Path.Combine(saves, "preferences.json");
        if (!File.Exists(preferences)) File.WriteAllText(preferences, """{ "FirstEnterGame": 1 }""");
        _process = Process.Start(new ProcessStartInfo(Path.Combine(ProjectFolder.Path, "play"), ["--verbose"])
        {
            Environment = { ["XDG_DATA_HOME"] = folder },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        _process.OutputDataReceived += static (_, _) => { };
        _process.BeginOutputReadLine();
        string? line;
        do line = _process.StandardError.ReadLine();
        while (line is not (null or "Home is open."));
        if (line == null) throw new InvalidOperationException("./play ended before home was open.");
    }

    /// <summary>What the game holds of the machine's memory.</summary>
    public long ResidentBytes
    {
        get
        {
            _process.Refresh();
            return _process.WorkingSet64;
        }
    }

    /// <summary>Waits for a while and returns the share of one core that the game used meanwhile.</summary>
    public double MeasureLoad(TimeSpan duration)
    {
        _process.Refresh();
        var before = _process.TotalProcessorTime;
        Thread.Sleep(duration);
        _process.Refresh();
        return (_process.TotalProcessorTime - before) / duration;
    }

    /// <summary>Takes the window off the screen, as a window manager does when it is minimised.</summary>
    public void Minimise()
    {
        using var tool = Process.Start("xdotool", ["search", "--all", "--onlyvisible", "--pid", $"{_process.Id}", "--name", ".", "windowunmap", "--sync"]);
        tool.WaitForExit();
    }

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }
}
