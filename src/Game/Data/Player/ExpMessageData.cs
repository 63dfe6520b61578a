namespace WYNMessage;

/// <summary>A level and the experience gained towards the next one.</summary>
public sealed class ExpMessageData : MessageData<ExpMessageData>
{
    public int level;
    public int exp;

    public void SetData(int level, int exp) =>
        (this.level, this.exp) = (level, exp);
}
