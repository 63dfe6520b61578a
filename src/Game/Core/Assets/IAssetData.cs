namespace Tarnmere.Game.Core.Assets;

/// <summary>A reference-counted handle of a loaded or loading asset.</summary>
public interface IAssetData
{
    /// <summary>Number of references.</summary>
    int ReferenceCount { get; }

    /// <summary>Whether the handle is valid: not after a failure, and not once it was released.</summary>
    bool IsValid { get; }

    bool IsDone { get; }
    bool IsLoading { get; }

    /// <summary>The asset; null while it loads, after a failure and once it was released.</summary>
    object? Result { get; }

    /// <summary>Releases one reference. True when it was the last.</summary>
    bool Release();
}
