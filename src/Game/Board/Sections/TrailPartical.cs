using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The sparkles behind an item that flies to an order, and of a buff on its way to an item.</summary>
[Pooled("AboutMerge/Prefabs/TrailPartical", BoardOnly = true)]
public sealed class TrailPartical : UITpl
{
    public override void Recycle(Action? callback)
    {
        base.Recycle(callback);
        ObjectPool<TrailPartical>.Inst.Release(this);
    }
}
