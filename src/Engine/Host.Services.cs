using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Tweens;

namespace Tarnmere.Engine;

public sealed partial class Host
{
    /// <summary>Moves every running tween on.</summary>
    internal TweenRunner Tweens { get; private set; } = null!;

    public AssetStore Assets { get; private set; } = null!;

    void CreateServices()
    {
        Assets = new AssetStore(this);
        Tweens = new TweenRunner(this);
    }

    /// <summary>Services that move on once per frame: sound, finished loads.</summary>
    void RunServices()
    {
        Backend.Sound.Update();
    }

    void DisposeServices() { }
}
