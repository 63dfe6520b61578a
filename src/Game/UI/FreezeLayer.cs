namespace Tarnmere.Game.UI;

/// <summary>How much of the screen takes no clicks. The higher of two requests applies.</summary>
public enum FreezeLayer
{
    None = 0,

    /// <summary>The scene, and the first thing on the middle layer.</summary>
    Middle = 1,

    All = 2,
}
