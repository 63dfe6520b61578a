using Tarnmere.Game.Core.Pools;

namespace WYNMessage;

/// <summary>Item ids handed in with an order. The list is taken from its pool and goes back with this payload.</summary>
public sealed class MergeDataOrderCollectData : MessageData<MergeDataOrderCollectData>
{
    public List<int>? ids;

    public void SetData(List<int>? ids) => this.ids = ids;

    protected internal override void Clear()
    {
        if (ids != null) ListPool<int>.Inst.Release(ids);
        ids = null;
    }
}
