using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data;

/// <summary>Yearly date windows of activities and gift packs.</summary>
static class Seasons
{
    /// <param name="start">(month, day) of the first day. Without a date or a length, the window is always open.</param>
    public static bool IsNow(SerializeVector2 start, int days) =>
        days <= 0 || start.x <= 0 || start.y <= 0 || Utils.InDateTimeInterval(Time.Today, start.x, start.y, days);
}
