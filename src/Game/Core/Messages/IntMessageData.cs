namespace WYNMessage;

/// <summary>A number.</summary>
public sealed class IntMessageData : MessageData<IntMessageData>
{
    public int Info;

    public void SetData(int Info) => this.Info = Info;
}
