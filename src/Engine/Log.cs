namespace Tarnmere.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The engine's log. It goes to standard error until another sink is set.</summary>
public static class Log
{
    static readonly Holder<Action<LogLevel, string>> SinkHolder = new(static () => WriteToStandardError);

    /// <summary>Where lines go; tests put their own listener here.</summary>
    public static Action<LogLevel, string> Sink { get => SinkHolder.Value; set => SinkHolder.Value = value; }

    /// <summary>Raised for every error on the thread that logs it, whatever the sink. Not reset by <see cref="ProcessState"/>.</summary>
    public static event Action<string>? ErrorLogged;

    public static void Info(string text) => Sink(LogLevel.Info, text);
    public static void Warning(string text) => Sink(LogLevel.Warning, text);

    public static void Error(string text)
    {
        ErrorLogged?.Invoke(text);
        Sink(LogLevel.Error, text);
    }

    /// <summary>Reports a failure that ended one call only, with the place in the tree where it happened.</summary>
    public static void Failure(string where, Exception failure) => Error($"{where}: {failure}");

    /// <summary>Reports the failure of a callback.</summary>
    /// <param name="why">What for: "listening".</param>
    public static void Failure(Delegate handler, string why, Exception failure) =>
        Failure($"{handler.Target ?? handler.Method.DeclaringType} ({handler.Method.Name}, {why})", failure);

    /// <summary>Never throws: standard error may be a file on a full disk, and no line is worth the player's progress.</summary>
    static void WriteToStandardError(LogLevel level, string text)
    {
        try { Console.Error.WriteLine(level == LogLevel.Info ? text : $"{level}: {text}"); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // The line is lost; there is no other place to report it.
        }
    }
}
