namespace Tarnmere.Engine.Tweens;

/// <summary>A tween that changes one value: a position, a size, a colour, any number.</summary>
public class ValueTween : Tween
{
    readonly object _subject;
    readonly Channel _channel;
    readonly Vector4 _aim;
    readonly float _seconds;
    readonly bool _addsUp;
    Vector4 _from, _way, _added;
    bool _knowsWay, _wasRenewed;
    Ease _ease;
    Curve? _curve;

    /// <param name="aim">The target value; for an additive tween, the offset.</param>
    /// <param name="addsUp">Adds its change to the current value, so that several tweens combine.</param>
    internal ValueTween(Node node, object subject, Channel channel, Vector4 aim, float seconds, bool addsUp = false)
        : base(node, subject as Component) =>
        (_subject, _channel, _aim, _seconds, _addsUp) = (subject, channel, aim, Math.Max(0, seconds), addsUp);

    internal override double PassLength => _seconds;

    internal void SetEase(Ease ease, Curve? curve) => (_ease, _curve) = (ease, curve);

    private protected override void Begin()
    {
        try
        {
            _added = default;
            _from = _addsUp ? default : _channel.Get(_subject);
            if (_knowsWay) return;
            _way = _addsUp ? _aim : _aim - _from;
            _knowsWay = true;
            Prepare(_from);
        }
        catch (Exception failure) { Fail(failure); }
    }

    /// <summary>Called when the start value is first known, for paths that are not straight.</summary>
    private protected virtual void Prepare(Vector4 from) { }

    /// <summary>How far the value is from its start. An ease may lead below 0 and above 1.</summary>
    private protected virtual Vector4 Offset(float progress, Vector4 way) => way * progress;

    // Hot: every running tween, every frame.
    private protected sealed override void Play(double to, int pass, bool forwards, bool silent)
    {
        var time = _seconds > 0 ? (float)(to / _seconds) : forwards ? 1 : 0;
        var progress = _curve == null ? Easing.At(_ease, time) : _curve.At(_curve.Start + time * (_curve.End - _curve.Start));
        var offset = Offset(progress, _way);
        // Start plus offset can miss the target by a rounding error.
        var isThere = offset == _way && !_addsUp && !_wasRenewed;
        if (Mode == LoopMode.Incremental && pass > 0)
        {
            offset += _way * pass;
            isThere = false;
        }
        try
        {
            if (_addsUp)
            {
                _channel.Set(_subject, _channel.Get(_subject) + offset - _added);
                _added = offset;
            }
            else _channel.Set(_subject, isThere ? _aim : _from + offset);
        }
        catch (Exception failure) { Fail(failure); }
    }

    internal override void Renew()
    {
        base.Renew();
        _wasRenewed = true;
    }

    void Fail(Exception failure)
    {
        Kill();
        Report(failure);
    }
}
