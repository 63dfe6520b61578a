using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Board.Info;

/// <summary>Where an item comes from: a generator, a usable item or a maker.</summary>
[Pooled("AboutMerge/Prefabs/ColumnInSource", BoardOnly = true)]
public sealed class ColumnInSource : Column
{
    public override void Recycle(Action? callback)
    {
        base.Recycle(callback);
        ObjectPool<ColumnInSource>.Inst.Release(this);
    }
}
