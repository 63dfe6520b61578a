using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Tweens;

namespace Tarnmere.Engine;

public sealed partial class Host
{
    /// <summary>Moves every running tween on.</summary>
    internal TweenRunner Tweens { get; private set; } = null!;

    public AssetStore Assets { get; private set; } = null!;

    /// <summary>Puts one scene in the place of another.</summary>
    public SceneLoader Scenes { get; private set; } = null!;

    void CreateServices()
    {
        Assets = new AssetStore(this);
        Scenes = new SceneLoader(this);
        Tweens = new TweenRunner();
    }

    /// <summary>Services that move on once per frame: sound, finished loads.</summary>
    void RunServices()
    {
        Backend.Sound.Update();
    }

    void DisposeServices() { }
}
