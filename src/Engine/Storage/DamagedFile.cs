namespace Tarnmere.Engine.Storage;

/// <summary>
/// A file that was not understood, empty or missing, and whether the last good copy took its place. Without one that part
/// of the game starts afresh.
/// </summary>
/// <param name="KeptAs">The name under which it was set aside; null when it was missing.</param>
public readonly record struct DamagedFile(string Name, string? KeptAs, bool IsReplaced);
