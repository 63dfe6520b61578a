namespace Tarnmere.Game.Data;

/// <summary>Calendar days, by which counters are reset.</summary>
static class Days
{
    /// <summary>Also false for a future date, which only occurs after a clock that ran ahead was corrected; see <see cref="SetBackGuard"/>.</summary>
    public static bool IsToday(DateTime time) => time.Date == Time.Now.Date;
}
