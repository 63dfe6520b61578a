using Tarnmere.Game.Core.Pools;

namespace WYNMessage;

/// <summary>Item ids that came to the board and left it. The lists are taken from their pool and go back with this payload.</summary>
public sealed class MultiMergeDataChangeData : MessageData<MultiMergeDataChangeData>
{
    public List<int>? addList;
    public List<int>? minusList;

    public void SetData(List<int>? addList, List<int>? minusList) =>
        (this.addList, this.minusList) = (addList, minusList);

    protected internal override void Clear()
    {
        if (addList != null) ListPool<int>.Inst.Release(addList);
        if (minusList != null) ListPool<int>.Inst.Release(minusList);
        addList = minusList = null;
    }
}
