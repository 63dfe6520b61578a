using System.ComponentModel;
using System.Diagnostics;
using System.Text.Json;
using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder;

/// <summary>
/// The npm packages with the fonts. They are fetched by the lock file when they are missing or the lock
/// has changed; nothing of them is part of the source tree.
/// </summary>
public sealed class Packages(string folder)
{
    const string LockFile = "package-lock.json";

    /// <summary>Changes with every package.</summary>
    public string Version { get; } = ContentHash.Of(File.ReadAllBytes(Path.Combine(folder, LockFile)));

    /// <summary>The direct dependencies.</summary>
    public IEnumerable<string> Names =>
        JsonDocument.Parse(File.ReadAllBytes(Path.Combine(folder, "package.json")))
            .RootElement.GetProperty("dependencies").EnumerateObject().Select(p => p.Name);

    string Modules => Path.Combine(folder, "node_modules");

    /// <summary>Records which lock file the packages were fetched by.</summary>
    string Stamp => Path.Combine(Modules, ".fetched");

    public bool AreFetched => File.Exists(Stamp) && File.ReadAllText(Stamp) == Version;

    /// <summary>A file of a package, or null when the package has no such file.</summary>
    public string? Find(string package, string file)
    {
        var path = Path.Combine(Modules, package, file);
        return File.Exists(path) ? path : null;
    }

    public void Fetch()
    {
        using var alone = BuildLock.Acquire(Path.Combine(folder, "obj"));
        if (AreFetched) return;
        Console.WriteLine("Fetching fonts ...");
        // On Windows npm is a script, which only the command interpreter starts.
        var start = OperatingSystem.IsWindows() ? new ProcessStartInfo("cmd.exe", "/c npm ci") : new ProcessStartInfo("npm", "ci");
        start.WorkingDirectory = folder;
        start.RedirectStandardOutput = start.RedirectStandardError = true;
        try
        {
            using var npm = Process.Start(start)!;
            var errors = npm.StandardError.ReadToEndAsync();
            npm.StandardOutput.ReadToEnd();
            npm.WaitForExit();
            if (npm.ExitCode != 0) throw new BuildException($"Fonts could not be fetched. \"npm ci\" says:\n{errors.Result.Trim()}");
        }
        catch (Win32Exception)
        {
            throw new BuildException("Fonts are fetched with npm, which is not installed. Install Node.js and try again.");
        }
        File.WriteAllText(Stamp, Version);
    }
}
