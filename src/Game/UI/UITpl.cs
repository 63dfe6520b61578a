using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.UI;

/// <summary>
/// A piece of the interface that lives in an <see cref="ObjectPool{T}"/>: reward tiles, order cards, flying icons. What a piece
/// subscribes to in <see cref="AddListener"/> it unsubscribes from in <see cref="RemoveListener"/>, so it gets no messages while pooled.
/// </summary>
public abstract class UITpl : AssetBehaviour, IRecycleItem
{
    /// <summary>Once, when the piece is made.</summary>
    protected virtual void Init() { }

    /// <summary>Taken from its pool.</summary>
    public virtual void AddListener() => Node.Scale = Vector2.One;

    /// <summary>Ends this use. Subclasses stop their motion, call this, and then return themselves to their own pool.</summary>
    public virtual void Recycle(Action? callback)
    {
        Node.CancelPress();
        RemoveListener();
        UnLoadAll();
    }

    public virtual void RemoveListener() { }

    protected override void OnCreate() => Init();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        RemoveListener();
    }
}
