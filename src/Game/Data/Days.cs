namespace Tarnmere.Game.Data;

/// <summary>Calendar days, by which counters are reset.</summary>
static class Days
{
    /// <summary>Also false for a future date, which only occurs after a clock that ran ahead was corrected; see <see cref="SetBackGuard"/>.</summary>
    /// <param name="date">Saved from <see cref="Time.Today"/>.</param>
    public static bool IsToday(DateTime date) => date.Date == Time.Today;
}
