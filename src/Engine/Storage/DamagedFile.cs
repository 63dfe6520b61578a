namespace Tarnmere.Engine.Storage;

/// <summary>
/// A file that could not be read, the name under which it was kept, and whether the last good copy took its place.
/// Without one that part of the game starts afresh.
/// </summary>
public readonly record struct DamagedFile(string Name, string KeptAs, bool IsReplaced);
