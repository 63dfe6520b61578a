using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data;

/// <summary>The time of the year in which something may come.</summary>
static class Seasons
{
    /// <param name="start">(month, day) of the first day. Without one, or without days, it is always the season.</param>
    public static bool IsNow(SerializeVector2 start, int days) =>
        days <= 0 || start.x <= 0 || start.y <= 0 || Utils.InDateTimeInterval(Time.Now, start.x, start.y, days);
}
