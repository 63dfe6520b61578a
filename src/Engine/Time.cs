namespace Tarnmere.Engine;

/// <summary>Game time and real time of the running <see cref="Host"/>.</summary>
public static class Time
{
    /// <summary>Local date and time, as the <see cref="SetBackGuard"/> lets it pass.</summary>
    public static DateTime Now => DateTime.SpecifyKind(Host.Current.ClockGuard?.Read() ?? Host.Current.Clock.Now.DateTime, DateTimeKind.Local);

    /// <summary>Local date and time with its offset from universal time.</summary>
    public static DateTimeOffset NowWithOffset => Host.Current.Clock.Now;

    /// <summary>Seconds of game time in this frame: scaled, and never more than a third of a second.</summary>
    public static float Delta => Host.Current.Delta;

    /// <summary>Real seconds since the last frame, neither scaled nor limited.</summary>
    public static float RealDelta => Host.Current.RealDelta;

    /// <summary>Seconds of one fixed step.</summary>
    public const float FixedDelta = 0.02f;

    /// <summary>Seconds of game time since the start.</summary>
    public static double SinceStart => Host.Current.GameSeconds;

    /// <summary>Real seconds since the start, taken at the beginning of the frame.</summary>
    public static double RealSinceStart => Host.Current.RealSeconds;

    /// <summary>Speed of game time; 0 stops it while real time goes on.</summary>
    public static float Scale { get => Host.Current.TimeScale; set => Host.Current.TimeScale = value; }

    public static int Frame => Host.Current.FrameNumber;
}
