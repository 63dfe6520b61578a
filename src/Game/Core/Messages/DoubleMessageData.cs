namespace WYNMessage;

/// <summary>A number with a fraction.</summary>
public sealed class DoubleMessageData : MessageData<DoubleMessageData>
{
    public double Info;

    public void SetData(double Info) => this.Info = Info;
}
