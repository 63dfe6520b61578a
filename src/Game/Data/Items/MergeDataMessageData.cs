using Tarnmere.Game.Data.Items;

namespace WYNMessage;

/// <summary>The data of an item.</summary>
public sealed class MergeDataMessageData : MessageData<MergeDataMessageData>
{
    public MergeData? MergeData;

    public void SetData(MergeData MergeData) => this.MergeData = MergeData;

    protected internal override void Clear() => MergeData = null;
}
