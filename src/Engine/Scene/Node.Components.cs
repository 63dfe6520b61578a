namespace Tarnmere.Engine.Scene;

public sealed partial class Node
{
    readonly List<Component> _components = [];

    public IReadOnlyList<Component> Components => _components;

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Attaches a component made by the caller, who may have set its properties before.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (!Exists) throw new InvalidOperationException($"{Path} is destroyed and takes no components.");
        if (component.HasNode) throw new InvalidOperationException($"{component.GetType().Name} already belongs to {component.Node.Path}.");
        component.Attach(this);
        _components.Add(component);
        if (InScene) component.NodeEntered();
        return component;
    }

    /// <summary>The first component of this kind on this node, or null.</summary>
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < _components.Count; i++)
            if (_components[i] is T found) return found;
        return null;
    }

    /// <summary>The component of this kind, added when missing.</summary>
    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest component of this kind on this node or above it, or null.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first component of this kind on this node or below it, or null.</summary>
    public T? GetBelow<T>(bool withInactive = false) where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in _children)
            if ((withInactive || child._active) && child.GetBelow<T>(withInactive) is { } found) return found;
        return null;
    }

    /// <summary>Adds all components of this kind on this node and below it to a list, in tree order.</summary>
    public void CollectBelow<T>(ICollection<T> into, bool withInactive = false) where T : class
    {
        foreach (var component in _components)
            if (component is T found) into.Add(found);
        foreach (var child in _children)
            if (withInactive || child._active) child.CollectBelow(into, withInactive);
    }

    internal void Remove(Component component)
    {
        if (!_components.Remove(component)) return;
        if (InScene) component.NodeLeft();
        component.NodeDestroyed();
    }

    /// <summary>Invokes an action on every component. It may add, remove or reorder components, so it must be idempotent.</summary>
    void ForComponents(Action<Component> action, bool whileInScene)
    {
        for (var i = 0; i < _components.Count && InScene == whileInScene; i++)
        {
            var component = _components[i];
            action(component);
            if (i >= _components.Count || _components[i] != component) i = -1;
        }
    }
}
