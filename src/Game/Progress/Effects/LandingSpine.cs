using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Progress.Effects;

/// <summary>The puff when an item comes down on the board. It stays with its item.</summary>
[Pooled("AboutMerge/Prefabs/LandingSpine", BoardOnly = true)]
public sealed class LandingSpine : BaseSpineEff<LandingSpine>
{
    public string spineName = "";

    public void Play()
    {
        Node.Active = true;
        mSpine.Restart();
        mSpine.Play(spineName, ended: Stop);
    }
}
