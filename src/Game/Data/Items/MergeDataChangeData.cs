namespace WYNMessage;

/// <summary>The item id that came to the board and the one that left it; 0 for none.</summary>
public sealed class MergeDataChangeData : MessageData<MergeDataChangeData>
{
    public int addId;
    public int minusId;

    public void SetData(int addId, int minusId) =>
        (this.addId, this.minusId) = (addId, minusId);
}
