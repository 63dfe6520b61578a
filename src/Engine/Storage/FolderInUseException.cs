namespace Tarnmere.Engine.Storage;

/// <summary>Another running game writes the player's folder.</summary>
public sealed class FolderInUseException(string folder, Exception inner)
    : IOException($"Another running game uses the folder {folder}.", inner);
