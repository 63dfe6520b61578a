using Tarnmere.Game.Board;

namespace WYNMessage;

/// <summary>An item on the board.</summary>
public sealed class MergeItemMessageData : MessageData<MergeItemMessageData>
{
    public MergeItem? MergeItem;

    public void SetData(MergeItem MergeItem) => this.MergeItem = MergeItem;

    protected internal override void Clear() => MergeItem = null;
}
