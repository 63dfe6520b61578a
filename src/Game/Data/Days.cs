namespace Tarnmere.Game.Data;

/// <summary>Calendar days, by which counters are reset.</summary>
static class Days
{
    /// <summary>
    /// False also for a later day, which rules meet only after a clock that ran ahead was corrected for good; see <see cref="SetBackGuard"/>.
    /// </summary>
    public static bool IsToday(DateTime time) => time.Date == Time.Now.Date;
}
