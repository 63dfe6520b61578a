using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Progress.Effects;

/// <summary>The burst on a counter when an icon lands.</summary>
[Pooled("CommonSpine/TopLineEff/TopLineEffSpine")]
public sealed class GoldLineSpine : BaseSpineEff<GoldLineSpine>
{
    /// <summary>Plays once, each time a little different.</summary>
    public void RandomPlay(AttrType type)
    {
        Node.Position = Vector2.Zero;
        Node.Scale = new Vector2(Chance.Range(0.95f, 1.05f));
        Node.Rotation = Chance.Range(-180f, 180f);
        mSpine.Play(type switch
        {
            AttrType.gold => "fx_jb_boom",
            AttrType.gem => "fx_zs_boom",
            _ => "fx_ll_boom",
        }, ended: Recycle);
    }
}
