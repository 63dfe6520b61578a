namespace WYNMessage;

/// <summary>A level with the experience in it.</summary>
public sealed class ExpMessageData : MessageData<ExpMessageData>
{
    public int level;
    public int exp;

    public void SetData(int level, int exp) =>
        (this.level, this.exp) = (level, exp);
}
