using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Progress.Effects;

/// <summary>The burst on the level when experience lands.</summary>
[Pooled("Common/Prefabs/ExpEffSpine")]
public sealed class ExpEffSpine : BaseSpineEff<ExpEffSpine>
{
    public string spinAnim = "";

    /// <param name="type">Unused; there is only one burst.</param>
    public void RandomPlay(AttrType type)
    {
        Node.Position = Vector2.Zero;
        mSpine.Play(spinAnim, ended: Recycle);
    }
}
