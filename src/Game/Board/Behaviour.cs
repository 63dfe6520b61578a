namespace Tarnmere.Game.Board;

/// <summary>What dropping one item on another means.</summary>
public enum Behaviour
{
    None = 0,
    Switch = 1,
    Merge = 2,
    PushInMaker = 3,

    /// <summary>Unused.</summary>
    Generate = 4,
}
