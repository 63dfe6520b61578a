namespace Tarnmere.Game.Core;

/// <summary>The timer service: a tick every second, one-shot timers, and the day change. It stops with game time.</summary>
public sealed class TimerMgr : Component
{
    const float TickSeconds = 1;

    static readonly Holder<TimerMgr> Instance = new(static () => new Node("Timer", Host.Current.Root).Add<TimerMgr>());

    // In the order of their tokens.
    readonly List<TimerUnit> _timers = [];
    int _lastToken = 100;
    float _sinceTick;
    DateTime _today;

    public static TimerMgr Inst
    {
        get
        {
            if (IsSingleEmpty) Instance.Forget();
            return Instance.Value;
        }
    }

    /// <summary>Whether there is no instance. Check this before unsubscribing, since <see cref="Inst"/> would create one.</summary>
    public static bool IsSingleEmpty => !Instance.HasValue || !Instance.Value.Exists;

    /// <summary>Raised about once a second. Countdowns and everything that waits for a date listen here.</summary>
    public event Action? m_pClockTimer;

    protected override void OnCreate() => _today = Time.Today;

    /// <summary>Starts a timer and returns its token, with which it can be stopped.</summary>
    public int AddTimer(TimerUnit timer)
    {
        timer.Token = ++_lastToken;
        timer.HasEnded = false;
        if (!_timers.Contains(timer)) _timers.Add(timer);
        return timer.Token;
    }

    /// <summary>Stops a timer. Does nothing for an expired or unknown token.</summary>
    public void KillTimer(int token)
    {
        for (var i = 0; i < _timers.Count; i++)
            if (_timers[i].Token == token) _timers[i].HasEnded = true;
    }

    protected override void OnUpdate()
    {
        CheckDay();
        Tick();
        RunTimers();
    }

    void CheckDay()
    {
        var today = Time.Today;
        var isLater = today > _today;
        _today = today;
        if (isLater) MessageCenter.Inst.PublishMessage(MessageType.NextDay);
    }

    void Tick()
    {
        _sinceTick += Time.Delta;
        if (_sinceTick < TickSeconds) return;
        _sinceTick = 0;
        foreach (var listener in Delegate.EnumerateInvocationList(m_pClockTimer)) Call(listener);
    }

    void RunTimers()
    {
        // Those that are added meanwhile begin with the next frame.
        var count = _timers.Count;
        for (var i = 0; i < count; i++)
        {
            var timer = _timers[i];
            if (timer.HasEnded) continue;
            timer.Interval -= Time.Delta;
            if (timer.Interval > 0) continue;
            timer.HasEnded = true;
            if (timer.CallBack != null) Call(timer.CallBack);
        }
        _timers.RemoveAll(static t => t.HasEnded);
    }

    static void Call(Action listener)
    {
        try { listener(); }
        catch (Exception failure) { Log.Failure(listener, "at its time", failure); }
    }
}
