namespace Tarnmere.Game.Data;

/// <summary>Calendar days, by which counters begin anew.</summary>
static class Days
{
    /// <summary>False also for a later day: the clock was set back, and what is counted by days must not wait for it.</summary>
    public static bool IsToday(DateTime time) => time.Date == Time.Now.Date;
}
