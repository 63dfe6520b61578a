using System.Globalization;
using System.Runtime.InteropServices;

namespace Tarnmere.Game.App;

/// <summary>Writes uncaught exceptions and logged errors to a file that the player can attach to a mail. It never leaves the machine by itself.</summary>
public sealed class CrashReportSetup
{
    public const string FileName = "crash-report.txt";

    /// <summary>An error that repeats every frame must not fill the disk.</summary>
    const int MostEntries = 50, MostBytes = 512 * 1024;

    static string? _file;

    readonly string _path;
    readonly IClock _clock;
    readonly HashSet<string> _reported = [];

    internal CrashReportSetup(string folder, IClock clock) => (_path, _clock) = (Path.Combine(folder, FileName), clock);

    /// <summary>The report of this or an earlier run, if there is one.</summary>
    public static string? Written => File.Exists(_file) ? _file : null;

    /// <summary>Switches reporting on for the rest of the process.</summary>
    public static void Start(string folder)
    {
        var report = new CrashReportSetup(folder, new SystemClock());
        _file = report._path;
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => report.Add($"Crash: {crash.ExceptionObject}", isFatal: true);
        Log.Sink += (level, text) =>
        {
            if (level == LogLevel.Error) report.Add($"Error: {text}", isFatal: false);
        };
    }

    /// <summary>Appends an entry, each text once in a run. Any thread may call it.</summary>
    internal void Add(string text, bool isFatal)
    {
        lock (_reported)
        {
            if (!isFatal && (_reported.Count >= MostEntries || !_reported.Add(text))) return;
            try
            {
                if (new FileInfo(_path) is { Exists: true, Length: > MostBytes }) File.Move(_path, _path + ".old", overwrite: true);
                var time = _clock.Now.ToString("yyyy-MM-dd HH:mm:ss zzz", CultureInfo.InvariantCulture);
                File.AppendAllText(_path, $"{time}, Tarnmere {Shell.Version}, {RuntimeInformation.OSDescription}\n{text}\n\n");
            }
            // A warning, because logging an error would re-enter this method.
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { Log.Warning($"{_path}: {failure.Message}"); }
        }
    }
}
