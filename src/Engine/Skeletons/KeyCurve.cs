namespace Tarnmere.Engine.Skeletons;

/// <summary>The interpolation from the previous key to this one.</summary>
internal enum KeyEase : byte
{
    /// <summary>Eases in and out.</summary>
    Soft,

    Even, In, Out,

    /// <summary>Overshoots by a tenth.</summary>
    Back,

    /// <summary>Holds the previous value until the key's time.</summary>
    Jump,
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

    static float Eased(KeyEase ease, float t) => ease switch
    {
        KeyEase.Soft => Easing.At(Ease.InOutSine, t),
        KeyEase.In => Easing.At(Ease.InQuad, t),
        KeyEase.Out => Easing.At(Ease.OutQuad, t),
        KeyEase.Back => Easing.At(Ease.OutBack, t),
        KeyEase.Jump => 0,
        _ => t,
    };
}
