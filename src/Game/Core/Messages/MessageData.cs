namespace WYNMessage;

/// <summary>The payload of a message.</summary>
public abstract class MessageData
{
    /// <summary>Called after the last listener.</summary>
    public virtual void Recycle() { }
}

/// <summary>
/// A pooled payload: take it from its pool, fill it and publish it once. Publishing returns it to the pool.
/// </summary>
public abstract class MessageData<T> : MessageData where T : MessageData<T>, new()
{
    internal bool IsInPool;

    public sealed override void Recycle() => MessageDataPool<T>.Inst.Release((T)this);

    /// <summary>Clears references and releases pooled lists.</summary>
    protected internal virtual void Clear() { }
}
