namespace Tarnmere.Game.Core.Assets;

/// <summary>A loaded asset, or one on its way, that somebody holds and gives back.</summary>
public interface IAssetData
{
    /// <summary>How many hold it.</summary>
    int ReferenceCount { get; }

    /// <summary>Whether it still stands for a load: not after a failure, and not once it was given back.</summary>
    bool IsValid { get; }

    bool IsDone { get; }
    bool IsLoading { get; }

    /// <summary>The asset; null while it loads, after a failure and once it was given back.</summary>
    object? Result { get; }

    /// <summary>Gives one hold back. True when nobody is left.</summary>
    bool Release();
}
