namespace Tarnmere.Engine.Tweens;

/// <summary>How a tween speeds up and slows down. "In" starts slowly, "Out" ends slowly; Back and Elastic overshoot the target.</summary>
public enum Ease
{
    /// <summary>What a tween without a named ease does.</summary>
    OutQuad,
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

/// <summary>The shapes behind the names of <see cref="Ease"/>.</summary>
public static class Easing
{
    // Back overshoots by a tenth of the distance, and so does each half of InOutBack.
    const float Overshoot = 1.70158f, OvershootOfHalf = Overshoot * 1.525f;

    /// <summary>Maps normalised time to progress; both run from 0 to 1.</summary>
    public static float At(Ease ease, float time)
    {
        if (time <= 0) return 0;
        if (time >= 1) return 1;
        return ease switch
        {
            Ease.Linear => time,
            Ease.InSine => InSine(time),
            Ease.OutSine => 1 - InSine(1 - time),
            Ease.InOutSine => 0.5f - 0.5f * MathF.Cos(time * MathF.PI),
            Ease.InQuad => time * time,
            Ease.OutQuad => time * (2 - time),
            Ease.InOutQuad => Power(time, 2),
            Ease.InCubic => time * time * time,
            Ease.OutCubic => 1 - Cube(1 - time),
            Ease.InOutCubic => Power(time, 3),
            Ease.InQuart => MathF.Pow(time, 4),
            Ease.OutQuart => 1 - MathF.Pow(1 - time, 4),
            Ease.InOutQuart => Power(time, 4),
            Ease.InQuint => MathF.Pow(time, 5),
            Ease.OutQuint => 1 - MathF.Pow(1 - time, 5),
            Ease.InOutQuint => Power(time, 5),
            Ease.InExpo => InExpo(time),
            Ease.OutExpo => 1 - InExpo(1 - time),
            Ease.InOutExpo => time < 0.5f ? InExpo(2 * time) / 2 : 1 - InExpo(2 - 2 * time) / 2,
            Ease.InCirc => InCirc(time),
            Ease.OutCirc => 1 - InCirc(1 - time),
            Ease.InOutCirc => time < 0.5f ? InCirc(2 * time) / 2 : 1 - InCirc(2 - 2 * time) / 2,
            Ease.InBack => InBack(time, Overshoot),
            Ease.OutBack => 1 - InBack(1 - time, Overshoot),
            Ease.InOutBack => time < 0.5f ? InBack(2 * time, OvershootOfHalf) / 2 : 1 - InBack(2 - 2 * time, OvershootOfHalf) / 2,
            Ease.InElastic => InElastic(time),
            Ease.OutElastic => 1 - InElastic(1 - time),
            Ease.InOutElastic => time < 0.5f ? InElastic(2 * time) / 2 : 1 - InElastic(2 - 2 * time) / 2,
            Ease.InBounce => 1 - OutBounce(1 - time),
            Ease.OutBounce => OutBounce(time),
            Ease.InOutBounce => time < 0.5f ? (1 - OutBounce(1 - 2 * time)) / 2 : (1 + OutBounce(2 * time - 1)) / 2,
            _ => throw new ArgumentOutOfRangeException(nameof(ease), ease, null),
        };
    }

    static float Cube(float t) => t * t * t;

    static float Power(float t, float exponent) =>
        t < 0.5f ? MathF.Pow(2 * t, exponent) / 2 : 1 - MathF.Pow(2 - 2 * t, exponent) / 2;

    static float InSine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);
    static float InExpo(float t) => MathF.Pow(2, 10 * (t - 1));
    static float InCirc(float t) => 1 - MathF.Sqrt(1 - t * t);
    static float InBack(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    /// <summary>Swings with a period of 0.3 and doubles ten times on the way.</summary>
    static float InElastic(float t) => -InExpo(t) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f);

    /// <summary>A ball that falls and jumps up three times, each time lower.</summary>
    static float OutBounce(float t)
    {
        const float Fall = 7.5625f, Part = 1 / 2.75f;
        return t switch
        {
            < Part => Fall * t * t,
            < 2 * Part => Fall * (t -= 1.5f * Part) * t + 0.75f,
            < 2.5f * Part => Fall * (t -= 2.25f * Part) * t + 0.9375f,
            _ => Fall * (t -= 2.625f * Part) * t + 0.984375f,
        };
    }
}
