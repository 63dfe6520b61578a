namespace WYNMessage;

/// <summary>What a message carries.</summary>
public abstract class MessageData
{
    /// <summary>Called after the last listener.</summary>
    public virtual void Recycle() { }
}

/// <summary>
/// A payload with a pool of its own: take it from there, fill it, publish it once and forget it. It goes back by itself.
/// </summary>
public abstract class MessageData<T> : MessageData where T : MessageData<T>, new()
{
    internal bool IsInPool;

    public sealed override void Recycle() => MessageDataPool<T>.Inst.Release((T)this);

    /// <summary>Clears references and releases pooled lists.</summary>
    protected internal virtual void Clear() { }
}
