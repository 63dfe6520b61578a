namespace Tarnmere.Engine.Skeletons;

/// <summary>How a value comes to a key from the one before.</summary>
internal enum KeyEase : byte
{
    /// <summary>Starts and ends gently: what living things do.</summary>
    Soft,

    Even, In, Out, Back, Spring, Jump,
}

/// <summary>A value at a time.</summary>
internal readonly record struct CurveKey(float Time, float Value, KeyEase Ease);

/// <summary>A value over time, given by keys in the order of their times.</summary>
internal sealed class KeyCurve(params CurveKey[] keys)
{
    public static readonly KeyCurve One = new(new CurveKey(0, 1, KeyEase.Even));

    public float At(float time)
    {
        if (time <= keys[0].Time) return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            ref readonly var to = ref keys[i];
            if (time >= to.Time) continue;
            ref readonly var from = ref keys[i - 1];
            return from.Value + (to.Value - from.Value) * Eased(to.Ease, (time - from.Time) / (to.Time - from.Time));
        }
        return keys[^1].Value;
    }

    static float Eased(KeyEase ease, float t)
    {
        switch (ease)
        {
            case KeyEase.Soft: return 0.5f - 0.5f * MathF.Cos(t * MathF.PI);
            case KeyEase.In: return t * t;
            case KeyEase.Out: return t * (2 - t);
            case KeyEase.Back:
                // Overshoots by a tenth.
                const float back = 1.70158f;
                t--;
                return 1 + t * t * ((back + 1) * t + back);
            case KeyEase.Spring: return 1 - MathF.Exp(-6 * t) * MathF.Cos(t * 4.5f * MathF.PI) * (1 - t);
            case KeyEase.Jump: return 0;
            default: return t;
        }
    }
}
