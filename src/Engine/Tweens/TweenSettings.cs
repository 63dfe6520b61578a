namespace Tarnmere.Engine.Tweens;

/// <summary>Fluent settings of a tween or a sequence: <c>node.ScaleTo(1, 0.2f).Ease(Ease.OutBack).Delay(0.1f)</c>.</summary>
public static class TweenSettings
{
    /// <summary>Without this a tween slows down towards its end (<see cref="Ease.OutQuad"/>).</summary>
    public static T Ease<T>(this T tween, Ease ease) where T : ValueTween
    {
        tween.SetEase(ease, null);
        return tween;
    }

    /// <summary>Shapes it by a curve drawn by hand, from the curve's first to its last point.</summary>
    public static T Ease<T>(this T tween, Curve curve) where T : ValueTween
    {
        tween.SetEase(default, curve);
        return tween;
    }

    /// <summary>Waits before the first pass.</summary>
    public static T Delay<T>(this T tween, float seconds) where T : Tween
    {
        tween.MustNotHaveBegun();
        tween.DelaySeconds = Math.Max(0, seconds);
        return tween;
    }

    /// <param name="times">All passes together, or <see cref="Tween.Endless"/>.</param>
    public static T Loop<T>(this T tween, int times = Tween.Endless, LoopMode mode = LoopMode.Restart) where T : Tween
    {
        tween.MustNotHaveBegun();
        if (times < 1 && times != Tween.Endless) throw new ArgumentOutOfRangeException(nameof(times), times, "Loop at least once, or without end.");
        (tween.Loops, tween.Mode) = (times, mode);
        return tween;
    }

    /// <summary>Goes on while game time is paused, and does not follow its speed.</summary>
    public static T InRealTime<T>(this T tween) where T : Tween
    {
        tween.InRealTime = true;
        return tween;
    }

    /// <summary>Called when it has reached its end, not when it is killed.</summary>
    public static T Then<T>(this T tween, Action action) where T : Tween
    {
        tween.Done += action;
        return tween;
    }
}
