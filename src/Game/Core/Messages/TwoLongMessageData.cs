namespace WYNMessage;

/// <summary>Two large numbers.</summary>
public sealed class TwoLongMessageData : MessageData<TwoLongMessageData>
{
    public long first;
    public long second;

    public void SetData(long first, long second) =>
        (this.first, this.second) = (first, second);
}
