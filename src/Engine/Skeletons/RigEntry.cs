namespace Tarnmere.Engine.Skeletons;

/// <summary>One playing of an animation on one track. Tasks can wait for its end.</summary>
public sealed class RigEntry : IEnding
{
    internal RigEntry(RigAnimation animation, int track, bool loop, float mix, Action? ended)
    {
        (Data, Track, IsLooping, MixTime, Ended) = (animation, track, loop, mix, ended);
    }

    internal RigAnimation Data { get; }
    internal Action? Ended { get; }

    /// <summary>What it takes over from while both are mixed.</summary>
    internal RigEntry? From;
    internal float Mixed;

    /// <summary>Whether a frame was shown since it began.</summary>
    internal bool WasSeen;

    public string Animation => Data.Name;
    public float Length => Data.Length;
    public int Track { get; }
    public bool IsLooping { get; set; }

    /// <summary>Speed of this playing alone; 0 holds it.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds into the animation.</summary>
    public float Time { get; set; }

    /// <summary>Seconds in which the animation before passes into this one. Set it right after playing; 0 changes at once.</summary>
    public float MixTime { get; set; }

    /// <summary>Whether it was played once to its end, replaced or cleared.</summary>
    public bool HasEnded { get; internal set; }

    internal float Weight => From == null || MixTime <= 0 ? 1 : Math.Min(Mixed / MixTime, 1);
}

/// <summary>A named event of a playing animation.</summary>
public readonly record struct RigEvent(RigEntry Entry, string Name);
