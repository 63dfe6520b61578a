namespace Tarnmere.Engine.Assets;

/// <summary>A mistake in a content file. The builder shows it as "file:line: message"; the game logs it and goes on without the asset.</summary>
public sealed class ContentFault(int line, string message) : Exception(message)
{
    /// <summary>1-based; 0 when the whole file is meant.</summary>
    public int Line { get; } = line;
}
