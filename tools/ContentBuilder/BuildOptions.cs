namespace Tarnmere.ContentBuilder;

/// <summary>What a run reads and where it writes.</summary>
public sealed record BuildOptions
{
    /// <summary>Source folders. Where two have a file of the same path, the later one wins.</summary>
    public required IReadOnlyList<string> Sources { get; init; }

    public required string Output { get; init; }

    /// <summary>The folder with package.json, whose fonts are used.</summary>
    public required string Packages { get; init; }
}
