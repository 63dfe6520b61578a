using System.Diagnostics;

namespace Tarnmere.Engine;

/// <summary>The engine's source of the date and of elapsed time.</summary>
public interface IClock
{
    /// <summary>Local date and time with its offset from universal time; the player may change both.</summary>
    DateTimeOffset Now { get; }

    /// <summary>Monotonic seconds since the process started.</summary>
    double Seconds { get; }
}

/// <summary>The machine's own clock: the only place that may ask the system.</summary>
#pragma warning disable RS0030
public sealed class SystemClock : IClock
{
    static readonly long Start = Stopwatch.GetTimestamp();

    public DateTimeOffset Now => DateTimeOffset.Now;
    public double Seconds => Stopwatch.GetElapsedTime(Start).TotalSeconds;
}
#pragma warning restore RS0030

/// <summary>A clock that moves only when it is advanced: days pass in no time.</summary>
public sealed class ManualClock(DateTimeOffset start) : IClock
{
    public ManualClock() : this(new DateTimeOffset(2027, 3, 1, 9, 0, 0, TimeSpan.Zero)) { }

    public DateTimeOffset Now { get; private set; } = start;
    public double Seconds { get; private set; }

    public void Advance(double seconds)
    {
        Seconds += seconds;
        Now = Now.AddTicks((long)(seconds * TimeSpan.TicksPerSecond));
    }

    /// <summary>Changes the date and leaves elapsed time alone, as the system settings do.</summary>
    public void SetNow(DateTimeOffset now) => Now = now;
}
