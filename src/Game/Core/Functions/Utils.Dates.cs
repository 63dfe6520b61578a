namespace Tarnmere.Game.Core;

public static partial class Utils
{
    /// <summary>
    /// Whether a date lies in a season that comes every year: it opens on a month and day and still lasts on the day that
    /// comes so many days later. A season may reach into the next year.
    /// </summary>
    public static bool InDateTimeInterval(DateTime time, int startMonth, int startDay, int days)
    {
        var today = time.Date;
        var start = StartIn(today.Year);
        if (start > today && today.Year > DateTime.MinValue.Year) start = StartIn(today.Year - 1);
        return start <= today && (today - start).Days <= days;

        // Where February has no 29th, its last day stands in.
        DateTime StartIn(int year)
        {
            var month = Math.Clamp(startMonth, 1, 12);
            return new DateTime(year, month, Math.Clamp(startDay, 1, DateTime.DaysInMonth(year, month)));
        }
    }
}
