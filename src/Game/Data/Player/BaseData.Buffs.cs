namespace Tarnmere.Game.Data.Player;

// Timed buffs: no generator cool-down, no making time, free energy.
public sealed partial class BaseData
{
    /// <summary>A buff that starts in the future is paused: the clock was set back, and it must not run until its old end.</summary>
    public bool IsInBuff(AttrType type)
    {
        var now = Time.Now;
        return mBuffInfo.GetValueOrDefault(type) > now && mBuffStartTime.GetValueOrDefault(type) <= now;
    }

    /// <summary>Starts a buff or extends a running one. Returns true when it starts.</summary>
    public bool AddBuff(AttrType type, int seconds)
    {
        var now = Time.Now;
        var start = mBuffStartTime.GetValueOrDefault(type);
        var starts = !IsInBuff(type);
        // A paused buff keeps its full duration.
        var left = mBuffInfo.GetValueOrDefault(type) - (start > now ? start : now);
        mBuffInfo[type] = now.AddSeconds(Math.Max(left.TotalSeconds, 0) + seconds);
        if (starts || start == DateTime.MinValue) mBuffStartTime[type] = now;
        return starts;
    }

    public void ClearBuff(AttrType type)
    {
        if (mBuffInfo.ContainsKey(type)) mBuffInfo[type] = DateTime.MinValue;
        if (mBuffStartTime.ContainsKey(type)) mBuffStartTime[type] = DateTime.MinValue;
    }
}
