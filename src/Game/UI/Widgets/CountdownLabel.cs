using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.UI.Widgets;

/// <summary>A label that shows the time left until a date. It subscribes to nothing, and writes only when its text changes.</summary>
[Tag("countdown")]
public sealed class CountdownLabel : Label
{
    const long SecondsInHour = 3600;

    Func<DateTime>? _end;
    Action? _ended;
    long _shown;

    public CountdownFormat Format { get; set; }

    /// <inheritdoc cref="Run(Func{DateTime}, Action?)"/>
    public void Run(DateTime end, Action? ended = null) => Run(() => end, ended);

    /// <summary>Starts counting, in place of an earlier countdown.</summary>
    /// <param name="end">Local time. A function is asked every frame, for an end that may move.</param>
    /// <param name="ended">Called once at zero: never inside this call, and not while the label is hidden.</param>
    public void Run(Func<DateTime> end, Action? ended = null)
    {
        (_end, _ended, _shown) = (end, ended, -1);
        Write((end() - Time.Now).TotalSeconds);
    }

    /// <summary>Keeps the text and drops the callback.</summary>
    public void Stop() => (_end, _ended) = (null, null);

    protected override void OnUpdate()
    {
        if (_end == null) return;
        var secondsLeft = (_end() - Time.Now).TotalSeconds;
        Write(secondsLeft);
        if (secondsLeft > 0) return;
        var ended = _ended;
        Stop();
        ended?.Invoke();
    }

    void Write(double secondsLeft)
    {
        var seconds = (long)Math.Max(0, secondsLeft);
        var inDays = Format == CountdownFormat.Days && seconds > GlobalFunc.SecondsInDay;
        var shown = inDays ? seconds / SecondsInHour * SecondsInHour + 1 : seconds;
        if (shown == _shown) return;
        _shown = shown;
        if (inDays) Text = GlobalFunc.ToDayTimeStr(seconds);
        else SetTime(seconds, withHours: Format != CountdownFormat.Minutes);
    }
}
