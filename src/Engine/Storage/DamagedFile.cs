namespace Tarnmere.Engine.Storage;

/// <summary>
/// A file that was corrupt, empty or missing, and whether its backup replaced it. Without a backup that part
/// of the game starts afresh.
/// </summary>
/// <param name="KeptAs">The name under which it was set aside; null when it was missing, or could be read in spite of the damage.</param>
public readonly record struct DamagedFile(string Name, string? KeptAs, bool IsReplaced);
