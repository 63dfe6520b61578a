namespace Tarnmere.Game.Core;

// Countdown labels use Label.SetTime instead, which does not allocate.
public static partial class GlobalFunc
{
    public const double SecondsInDay = 86400;

    /// <summary>Minutes and seconds; an hour is 60:00.</summary>
    public static string ToShortTimeStr(double seconds) => $"{(int)seconds / 60:D2}:{(int)seconds % 60:D2}";

    /// <summary>Hours, minutes and seconds; a day is 24:00:00.</summary>
    public static string ToTimeStr(double seconds) => $"{(int)seconds / 3600:D2}:{(int)seconds / 60 % 60:D2}:{(int)seconds % 60:D2}";

    /// <summary>Days and hours ("2d 5h"). Up to a day the exact time.</summary>
    public static string ToDayTimeStr(double seconds)
    {
        if (seconds <= SecondsInDay) return ToTimeStr(seconds);
        var (days, hours) = Math.DivRem((int)(seconds / 3600), 24);
        return hours == 0 ? $"{days}d" : $"{days}d {hours}h";
    }

    /// <inheritdoc cref="ToDayTimeStr(double)"/>
    public static string ToDayTimeStr(TimeSpan time) => ToDayTimeStr(time.TotalSeconds);
}
