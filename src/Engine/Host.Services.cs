using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Storage;
using Tarnmere.Engine.Tweens;

namespace Tarnmere.Engine;

public sealed partial class Host
{
    /// <summary>Moves every running tween on.</summary>
    internal TweenRunner Tweens { get; private set; } = null!;

    public AssetStore Assets { get; private set; } = null!;

    /// <summary>The player's progress. Kept in memory only, unless whoever starts the engine gives a folder.</summary>
    public SaveFolder Saves { get; init; } = new(new MemoryDisk());

    /// <summary>Settings and marks by key.</summary>
    public Preferences Preferences => field ??= new Preferences(Saves);

    void CreateServices()
    {
        Assets = new AssetStore(this);
        Tweens = new TweenRunner();
    }

    /// <summary>Services that move on once per frame: sound, finished loads.</summary>
    void RunServices()
    {
        Backend.Sound.Update();
        Saves.Update();
    }

    void DisposeServices()
    {
        Saves.Dispose();
    }
}
