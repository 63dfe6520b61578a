using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Progress.Effects;

/// <summary>A burst where a reward lands. Rarely used, so its pool is cleared after a delay.</summary>
[Pooled("RewardItems/Prefabs/BombAnimTpl", BoardOnly = true)]
public sealed class BombAnimTpl : AnimTpl<BombAnimTpl>
{
    public RigView mSpine = null!;

    /// <param name="place">On the canvas.</param>
    public void DoAnim(Vector2 place)
    {
        Node.Position = Node.Parent!.ToLocal(place);
        Node.Rotation += Chance.Range(-30f, 30f);
        Node.Scale = new Vector2(Chance.Range(0.9f, 1.1f));
        mSpine.Restart();
        mSpine.Play("active", ended: () => Recycle());
    }

    protected override void GiveBack() => ObjectPool<BombAnimTpl>.Inst.ReleaseAndDelayClear(this);
}
