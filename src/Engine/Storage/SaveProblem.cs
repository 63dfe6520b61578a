namespace Tarnmere.Engine.Storage;

/// <summary>What keeps the latest progress from reaching the disk.</summary>
public enum SaveProblem
{
    None,

    /// <summary>The disk or the player's share of it is full.</summary>
    DiskFull,

    /// <summary>The player may not write the folder.</summary>
    NotAllowed,

    /// <summary>Anything else; the log says what.</summary>
    Other,
}
