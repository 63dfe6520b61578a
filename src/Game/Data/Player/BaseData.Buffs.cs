namespace Tarnmere.Game.Data.Player;

// Buffs: generators without rest, makers without waiting, energy for nothing, each until a certain time.
public sealed partial class BaseData
{
    /// <summary>A buff whose start lies ahead pauses: the clock was set back, and it must not last until the old end.</summary>
    public bool IsInBuff(AttrType type)
    {
        var now = Time.Now;
        return mBuffInfo.GetValueOrDefault(type) > now && mBuffStartTime.GetValueOrDefault(type) <= now;
    }

    /// <summary>Starts a buff, or makes a running one last longer. True when it starts.</summary>
    public bool AddBuff(AttrType type, int seconds)
    {
        var now = Time.Now;
        var start = mBuffStartTime.GetValueOrDefault(type);
        var starts = !IsInBuff(type);
        // One that pauses still has all the time that it began with.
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
