namespace WYNMessage;

/// <summary>Yes or no.</summary>
public sealed class BoolMessageData : MessageData<BoolMessageData>
{
    public bool tag;

    public void SetData(bool tag) => this.tag = tag;
}
