using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarnmere.Screen.Tests;

/// <summary>
/// A virtual X server, with a pointer and keys of its own: tests behave alike on every machine and leave the
/// developer's pointer alone.
/// </summary>
sealed class VirtualScreen : IDisposable
{
    readonly Process _server;
    readonly Process? _windowManager;

    public VirtualScreen(int width, int height, bool hasWindowManager = false)
    {
        _server = ChildProcess.Start("Xvfb", ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-nolisten", "tcp", "-noreset"]);
        Display = ":" + _server.StandardOutput.ReadLine();
        // The window library asks the system, which does not see what the runtime changes in its own copy.
        _ = SetVariable("DISPLAY", Display, 1);
        _ = SetVariable("SDL_VIDEO_DRIVER", "x11", 1);
        if (!hasWindowManager) return;
        // It runs this command once it manages the screen.
        _windowManager = ChildProcess.Start("openbox", ["--sm-disable", "--startup", "echo ready"], ("DISPLAY", Display));
        _windowManager.StandardOutput.ReadLine();
    }

    /// <summary>Null when such screens can be made here; otherwise what is missing.</summary>
    public static string? WhyNot { get; } =
        string.Join(", ", new[] { "Xvfb", "xdotool", "openbox", ChildProcess.Tool }.Where(static t => !IsInstalled(t))) is { Length: > 0 } missing
            ? $"{missing} is not installed." : null;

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

    /// <summary>Asks a window to close, as its close button does.</summary>
    public void Close(string window)
    {
        const int clientMessage = 33;
        var display = OpenDisplay(Display);
        // An event is a block of 24 words, in which each kind has places of its own.
        var request = new nint[24];
        (request[0], request[4], request[5], request[6], request[7]) =
            (clientMessage, nint.Parse(window), NameToNumber(display, "WM_PROTOCOLS", 0), 32, NameToNumber(display, "WM_DELETE_WINDOW", 0));
        _ = SendEvent(display, request[4], 0, 0, request);
        _ = CloseDisplay(display);
    }

    public void Dispose()
    {
        _windowManager?.Kill();
        _windowManager?.Dispose();
        ChildProcess.Send("TERM", _server);
        _server.WaitForExit();
        _server.Dispose();
    }

    public static bool IsInstalled(string tool) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Any(folder => File.Exists(Path.Combine(folder, tool)));

    [DllImport("libc", EntryPoint = "setenv")]
    static extern int SetVariable(string name, string value, int overwrite);

    [DllImport("libX11.so.6", EntryPoint = "XOpenDisplay")]
    static extern nint OpenDisplay(string name);

    [DllImport("libX11.so.6", EntryPoint = "XInternAtom")]
    static extern nint NameToNumber(nint display, string name, int onlyIfExists);

    [DllImport("libX11.so.6", EntryPoint = "XSendEvent")]
    static extern int SendEvent(nint display, nint window, int propagate, nint mask, nint[] e);

    [DllImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    static extern int CloseDisplay(nint display);
}
