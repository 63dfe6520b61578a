namespace Tarnmere.Game.Core;

/// <summary>A call that <see cref="TimerMgr"/> makes once, after so many seconds of game time.</summary>
public sealed class TimerUnit(float interval, Action? callBack)
{
    /// <summary>Identifies the timer; assigned by <see cref="TimerMgr.AddTimer"/>.</summary>
    public int Token;

    /// <summary>Seconds that are left.</summary>
    public float Interval = interval;

    public Action? CallBack = callBack;

    internal bool HasEnded;
}
