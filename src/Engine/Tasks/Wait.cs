namespace Tarnmere.Engine.Tasks;

/// <summary>Something that comes to an end: a task, a tween, a load. Tasks can wait for it.</summary>
public interface IEnding
{
    /// <summary>True once it has finished or was stopped.</summary>
    bool HasEnded { get; }
}

/// <summary>What a resumable task waits for before its next part.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { NextFrame, Seconds, RealSeconds, EndOfFrame, Until, Ending, Steps }

    internal readonly Kind What;
    internal readonly float Length;
    internal readonly object? Subject;

    Wait(Kind what, float length = 0, object? subject = null) => (What, Length, Subject) = (what, length, subject);

    public static Wait NextFrame => default;

    /// <summary>After this frame has been drawn.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Seconds of game time, at least one frame.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    /// <summary>Real seconds, at least one frame; they pass while game time is paused.</summary>
    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);

    /// <summary>Polls once per frame, from the next frame on. Cache the delegate in a field where tasks start often.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Until, 0, condition);

    /// <summary>Until a task, tween or load has ended. One that has ended already costs no frame.</summary>
    public static Wait For(IEnding? thing) => new(Kind.Ending, 0, thing);

    /// <summary>Runs a nested iterator to its end as a part of this task.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new(Kind.Steps, 0, steps);
}
