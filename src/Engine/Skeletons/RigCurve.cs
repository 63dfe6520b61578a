namespace Tarnmere.Engine.Skeletons;

/// <summary>An endless to and fro on the view's own clock, so that neighbours are out of step and no turn is like the last.</summary>
internal readonly record struct Swing(float Amount, float Every, float Start);

/// <summary>The course of one number of the pose in one animation: keys, and swings on top of them.</summary>
internal sealed class RigCurve(int channel, KeyCurve keys, Swing[] swings, bool isTurn, bool isNumber)
{
    const float FullTurn = 360;

    public int Channel => channel;

    /// <summary>Moves the pose towards this curve, all the way at weight 1.</summary>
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
