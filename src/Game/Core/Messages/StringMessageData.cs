namespace WYNMessage;

/// <summary>A text.</summary>
public sealed class StringMessageData : MessageData<StringMessageData>
{
    public string? Info;

    public void SetData(string Info) => this.Info = Info;

    protected internal override void Clear() => Info = null;
}
