namespace Tarnmere.Engine.Skeletons;

/// <summary>An endless oscillation on the view's own clock, so that neighbours are out of step and no two loops are alike.</summary>
internal readonly record struct Swing(float Amount, float Every, float Start);

/// <summary>One channel of the pose in one animation: keys, and swings on top of them.</summary>
internal sealed class RigCurve(int channel, KeyCurve keys, Swing[] swings, bool isTurn, bool isNumber)
{
    const float FullTurn = 360;

    public int Channel => channel;

    /// <summary>Blends the pose towards this curve, fully at weight 1.</summary>
    public void Apply(float[] pose, float time, double drift, float weight)
    {
        var value = keys.At(time);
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
}
