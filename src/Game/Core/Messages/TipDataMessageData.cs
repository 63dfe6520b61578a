namespace WYNMessage;

/// <summary>A toast to show.</summary>
public sealed class TipDataMessageData : MessageData<TipDataMessageData>
{
    public TipAnimType mAnimType;

    /// <summary>The key of the text.</summary>
    public string? info;
    public Vector2 pos;

    public void SetData(string info, Vector2 pos, TipAnimType mAnimType) =>
        (this.info, this.pos, this.mAnimType) = (info, pos, mAnimType);

    protected internal override void Clear() => info = null;
}
