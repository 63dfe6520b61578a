namespace Tarnmere.Engine.Storage;

/// <summary>Why the latest progress could not be written.</summary>
public enum SaveProblem
{
    None,

    /// <summary>The disk is full, or the quota is exceeded.</summary>
    DiskFull,

    /// <summary>The player may not write the folder.</summary>
    NotAllowed,

    /// <summary>Anything else; see the log.</summary>
    Other,
}
