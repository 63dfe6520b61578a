using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarnmere.Screen.Tests;

/// <summary>
/// A screen that nobody sees, with a pointer and keys of its own: tests behave alike on every machine and leave the
/// developer's pointer alone. It ends with the last window on it.
/// </summary>
sealed class VirtualScreen : IDisposable
{
    readonly Process _server;

    public VirtualScreen(int width, int height)
    {
        _server = Companion.Start("Xvfb", ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-nolisten", "tcp", "-terminate"]);
        Display = ":" + _server.StandardOutput.ReadLine();
        // The window library asks the system, which does not see what the runtime changes in its own copy.
        _ = SetVariable("DISPLAY", Display, 1);
    }

    /// <summary>Null when such screens can be made here; otherwise what is missing.</summary>
    public static string? WhyNot { get; } =
        string.Join(", ", new[] { "Xvfb", "xdotool", Companion.Tool }.Where(static t => !IsInstalled(t))) is { Length: > 0 } missing ? $"{missing} is not installed." : null;

    public string Display { get; }

    /// <summary>Does something with pointer, keys or windows and returns once the screen has done it.</summary>
    public string Do(params string[] arguments)
    {
        using var tool = Process.Start(new ProcessStartInfo("xdotool", arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = Display },
        })!;
        var output = tool.StandardOutput.ReadToEnd();
        var errors = tool.StandardError.ReadToEnd();
        tool.WaitForExit();
        return tool.ExitCode == 0 ? output.Trim() : throw new InvalidOperationException($"xdotool {string.Join(' ', arguments)}: {errors}");
    }

    public void Dispose()
    {
        if (!_server.WaitForExit(2000)) _server.Kill();
        _server.Dispose();
    }

    static bool IsInstalled(string tool) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Any(folder => File.Exists(Path.Combine(folder, tool)));

    [DllImport("libc", EntryPoint = "setenv")]
    static extern int SetVariable(string name, string value, int overwrite);
}
