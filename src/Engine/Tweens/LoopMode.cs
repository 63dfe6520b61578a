namespace Tarnmere.Engine.Tweens;

/// <summary>How a tween or a sequence goes on after a pass.</summary>
public enum LoopMode
{
    /// <summary>Everything jumps back to where it began.</summary>
    Restart,

    /// <summary>It runs backwards, then forwards again. Callbacks are called once in every pass.</summary>
    Yoyo,

    /// <summary>Each pass repeats the same change, starting where the last one ended.</summary>
    Incremental,
}
