namespace Tarnmere.Engine.Skeletons;

/// <summary>A named animation of a rig.</summary>
public sealed class RigAnimation
{
    public required string Name { get; init; }

    /// <summary>Seconds of one loop.</summary>
    public required float Length { get; init; }

    internal RigCurve[] Curves { get; init; } = [];

    /// <summary>Named events in the order of their times.</summary>
    internal (float Time, string Name)[] Events { get; init; } = [];

    /// <summary>One bit for each channel of the pose that this animation sets.</summary>
    internal ulong[] Keyed { get; init; } = [];

    internal bool Keys(int channel) => (channel >> 6) < Keyed.Length && (Keyed[channel >> 6] >> (channel & 63) & 1) != 0;

    public override string ToString() => Name;
}
