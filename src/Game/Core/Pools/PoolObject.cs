namespace Tarnmere.Game.Core.Pools;

/// <summary>One copy of a <see cref="SceneObjectPool{T}"/>.</summary>
public sealed class PoolObject<T> where T : Component
{
    readonly SceneObjectPool<T> _pool;

    internal PoolObject(T value, SceneObjectPool<T> pool) => (Value, _pool) = (value, pool);

    public T Value { get; }
    public Node gameObject => Value.Node;

    /// <summary>Returns itself to its pool.</summary>
    public void RecoverSelf() => _pool.RecoverPoolItem(this);

    /// <summary>Destroys the copy.</summary>
    public void Release() => gameObject.Destroy();
}
