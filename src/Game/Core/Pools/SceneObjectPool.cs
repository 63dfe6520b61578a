using Tarnmere.Engine.Layouts;

namespace Tarnmere.Game.Core.Pools;

/// <summary>Copies of one template for the window or view that owns the pool.</summary>
public sealed class SceneObjectPool<T> where T : Component
{
    readonly Template _template;
    readonly Node _parent;
    readonly Queue<PoolObject<T>> _idle = [];
    readonly List<PoolObject<T>> _inUse = [];

    internal SceneObjectPool(Template template, Node parent) => (_template, _parent) = (template, parent);

    public PoolObject<T> Spawn()
    {
        if (!_idle.TryDequeue(out var item)) item = new PoolObject<T>(_template.Create<T>(), this);
        item.gameObject.BeginUse();
        if (item.gameObject.Parent == null) item.gameObject.SetParent(_parent, keepPlace: false);
        item.gameObject.Active = true;
        _inUse.Add(item);
        return item;
    }

    /// <summary>Takes a copy back. One that is not in use, or belongs to another pool, is left alone.</summary>
    public void RecoverPoolItem(PoolObject<T> item)
    {
        if (!_inUse.Remove(item)) return;
        item.gameObject.EndUse();
        item.gameObject.Active = false;
        _idle.Enqueue(item);
    }

    public void RecoverPoolItem(IReadOnlyList<PoolObject<T>> items)
    {
        for (var i = 0; i < items.Count; i++) RecoverPoolItem(items[i]);
    }

    public void RecoverAll()
    {
        for (var i = _inUse.Count - 1; i >= 0; i--) RecoverPoolItem(_inUse[i]);
    }

    /// <summary>Destroys all copies, in use or not.</summary>
    public void ReleaseAll()
    {
        foreach (var item in _inUse) item.Release();
        foreach (var item in _idle) item.Release();
        _inUse.Clear();
        _idle.Clear();
    }
}
