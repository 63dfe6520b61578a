using Tarnmere.Game.Board;

namespace WYNMessage;

/// <summary>An item or a cell on the board.</summary>
public sealed class AssemableItemMessageData : MessageData<AssemableItemMessageData>
{
    public AssembleItem? assembleItem;

    public void SetData(AssembleItem assembleItem) => this.assembleItem = assembleItem;

    protected internal override void Clear() => assembleItem = null;
}
