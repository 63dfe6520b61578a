namespace Tarnmere.Game.UI;

/// <summary>A window that waits for its turn, and what it will be given.</summary>
public readonly record struct WindowInfo(WindowType winType, object? winParam);
