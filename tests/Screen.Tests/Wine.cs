namespace Tarnmere.Screen.Tests;

/// <summary>A Windows of its own in a folder, in which a program for Windows can run on Linux.</summary>
sealed class Wine : IDisposable
{
    public const string Program = "wine";

    readonly string _folder;
    readonly VirtualScreen _screen;

    public Wine(string folder, VirtualScreen screen)
    {
        (_folder, _screen) = (folder, screen);
        // The runtime and the browser that it would offer to install are not needed.
        Environment.SetEnvironmentVariable("WINEPREFIX", folder);
        Environment.SetEnvironmentVariable("WINEDLLOVERRIDES", "mscoree,mshtml=");
        Environment.SetEnvironmentVariable("WINEDEBUG", "-all");
        Run("wineboot", screen, "--init");
        Run("wineserver", screen, "--wait");
    }

    /// <summary>Where Windows keeps what belongs to the player.</summary>
    public string LocalData => Directory.EnumerateDirectories(Path.Combine(_folder, "drive_c", "users"))
        .Select(static user => Path.Combine(user, "AppData", "Local")).First(Directory.Exists);

    /// <summary>Tells all programs that the player logs off, and ends those that are left.</summary>
    public void EndSession() => Run("wineboot", _screen, "--end-session");

    public void Dispose() => Run("wineserver", null, "--kill");

    static void Run(string tool, VirtualScreen? screen, string option)
    {
        using var process = ChildProcess.Start(tool, [option], ("DISPLAY", screen?.Display ?? ""));
        process.WaitForExit();
    }
}
