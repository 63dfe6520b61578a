namespace Tarnmere.Engine.Skeletons;

/// <summary>A low-discrepancy sequence for the start phases of the views' endless movements.</summary>
internal sealed class PhaseOffsets
{
    const double GoldenSection = 0.6180339887498949;

    static readonly Holder<PhaseOffsets> Holder = new(static () => new PhaseOffsets());

    int _count;

    /// <summary>From 0 to below 1. The sequence is deterministic.</summary>
    public static float Next()
    {
        var place = Holder.Value._count++ * GoldenSection;
        return (float)(place - Math.Floor(place));
    }
}
