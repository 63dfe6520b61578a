namespace Tarnmere.Engine.Skeletons;

/// <summary>How a value comes to a key from the one before.</summary>
internal enum KeyEase : byte
{
    /// <summary>Starts and ends gently: what living things do.</summary>
    Soft,

    Even, In, Out, Back, Spring, Jump,
}

/// <summary>A value at a time of the animation.</summary>
internal readonly record struct RigKey(float Time, float Value, KeyEase Ease);

/// <summary>An endless to and fro on the view's own clock, so that neighbours are out of step and no turn is like the last.</summary>
internal readonly record struct Swing(float Amount, float Every, float Start);

/// <summary>The course of one number of the pose in one animation: keys, swings or both.</summary>
internal sealed class RigCurve(int channel, RigKey[] keys, Swing[] swings, bool isTurn, bool isNumber)
{
    const float FullTurn = 360;

    public int Channel => channel;

    /// <summary>Moves the pose towards this curve, all the way at weight 1.</summary>
    public void Apply(float[] pose, float time, double drift, float weight)
    {
        var value = At(time);
        for (var i = 0; i < swings.Length; i++)
        {
            var phase = drift / swings[i].Every + swings[i].Start;
            value += swings[i].Amount * MathF.Sin((float)(phase - Math.Floor(phase)) * MathF.Tau);
        }
        ref var now = ref pose[channel];
        if (weight >= 1) now = value;
        else if (isNumber) now = weight >= 0.5f ? value : now;
        else if (isTurn) now += MathF.IEEERemainder(value - now, FullTurn) * weight;
        else now += (value - now) * weight;
    }

    float At(float time)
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
