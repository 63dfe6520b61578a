namespace Tarnmere.Engine.Scene;

/// <summary>
/// One object of the tree: a rectangle with a place, and components that give it a look and a behaviour.
/// x grows to the right and y upwards, in canvas units; angles are degrees, counter-clockwise. Anchors and pivot are
/// fractions from the lower left corner. Geometry stands in Node.Geometry.cs, components in Node.Components.cs.
/// </summary>
/// <remarks>
/// A node lives in the scene when a chain of active parents leads to <see cref="Host.Root"/>. Build a tree apart,
/// fill it, and attach it last: its components are created when it enters the scene, the parent's before the child's.
/// </remarks>
public sealed partial class Node
{
    readonly List<Node> _children = [];
    bool _active = true;
    internal bool DestroyRequested;

    public Node(string name, Node? parent = null)
    {
        Name = name;
        if (parent != null) SetParent(parent, keepPlace: false);
    }

    /// <summary>The root of a host: it has no parent and is always in the scene.</summary>
    internal Node(Host host)
    {
        Name = "";
        Host = host;
        InScene = true;
    }

    public string Name { get; set; }
    public Node? Parent { get; private set; }

    /// <summary>The engine this node runs in; null until it first enters a scene.</summary>
    internal Host? Host { get; private set; }

    /// <summary>False once destroyed. Ask after every wait, load or tween.</summary>
    public bool Exists { get; private set; } = true;

    /// <summary>The node's own flag; a parent may still be inactive.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || !Exists) return;
            _active = value;
            if (Parent is { InScene: true })
            {
                if (value) EnterScene(Parent.Host!);
                else LeaveScene();
            }
            Parent?.ChildChanged();
        }
    }

    /// <summary>Whether the node and all its parents are active and part of the running tree.</summary>
    public bool InScene { get; private set; }

    public int ChildCount => _children.Count;
    public Node this[int index] => _children[index];

    /// <summary>The children in drawing order: the last one is drawn on top.</summary>
    public IReadOnlyList<Node> Children => _children;

    /// <summary>The place among the parent's children; set it to change the drawing order. Too large a number means last.</summary>
    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            var siblings = Parent._children;
            var from = siblings.IndexOf(this);
            var to = Math.Clamp(value, 0, siblings.Count - 1);
            if (from == to) return;
            siblings.RemoveAt(from);
            siblings.Insert(to, this);
            Parent.ChildChanged();
        }
    }

    /// <summary>Draws this node over all its siblings.</summary>
    public void MoveToLast() => SiblingIndex = int.MaxValue;

    /// <summary>Draws this node under all its siblings.</summary>
    public void MoveToFirst() => SiblingIndex = 0;

    /// <summary>Places the node as the last child of another one.</summary>
    /// <param name="keepPlace">True: it stays where it is on the screen. False: its place, scale and rotation are taken over as numbers.</param>
    public void SetParent(Node? parent, bool keepPlace = true)
    {
        if (!Exists) throw new InvalidOperationException($"{Path} is destroyed; make a new node.");
        if (parent is { Exists: false }) throw new InvalidOperationException($"{parent.Path} is destroyed and takes no children.");
        if (parent == Parent)
        {
            if (parent != null) MoveToLast();
            return;
        }
        for (var p = parent; p != null; p = p.Parent)
            if (p == this) throw new InvalidOperationException($"{Path} cannot become a child of its own descendant.");

        var place = keepPlace && Parent != null && parent != null ? WorldPlace.Of(this) : default(WorldPlace?);
        var wasInScene = InScene;
        var old = Parent;
        old?._children.Remove(this);
        Parent = parent;
        parent?._children.Add(this);
        MarkMoved();
        place?.Restore(this);
        old?.ChildChanged();
        parent?.ChildChanged();

        var isInScene = parent is { InScene: true } && _active;
        if (wasInScene && !isInScene) LeaveScene();
        else if (!wasInScene && isInScene) EnterScene(parent!.Host!);
    }

    /// <summary>A descendant by its path below this node ("cdBg/fill"), or null.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan()[range];
            Node? next = null;
            foreach (var child in node._children)
            {
                if (!name.SequenceEqual(child.Name)) continue;
                next = child;
                break;
            }
            if (next == null) return null;
            node = next;
        }
        return node;
    }

    /// <summary>Names from the root down, for the log.</summary>
    public string Path => Parent == null || Parent.Parent == null && Parent.Name == "" ? Name : $"{Parent.Path}/{Name}";

    public bool IsDescendantOf(Node other)
    {
        for (var p = Parent; p != null; p = p.Parent)
            if (p == other) return true;
        return false;
    }

    /// <summary>Destroys the node with all below it at the end of this frame. Until then it still exists.</summary>
    public void Destroy()
    {
        if (DestroyRequested || !Exists) return;
        var host = Host ?? FindHost();
        if (host == null) DestroyNow();
        else
        {
            DestroyRequested = true;
            host.DestroyLater(this);
        }
    }

    /// <summary>Destroys the node with all below it at once. Prefer <see cref="Destroy"/> inside a node's own events.</summary>
    public void DestroyNow()
    {
        if (!Exists) return;
        if (InScene) LeaveScene();
        var parent = Parent;
        parent?._children.Remove(this);
        Parent = null;
        DestroyAll();
        parent?.ChildChanged();
    }

    /// <summary>Destroys all children at the end of this frame.</summary>
    public void DestroyChildren()
    {
        for (var i = _children.Count - 1; i >= 0; i--) _children[i].Destroy();
    }

    void DestroyAll()
    {
        Exists = false;
        DestroyComponents();
        while (_children.Count > 0)
        {
            var child = _children[^1];
            _children.RemoveAt(_children.Count - 1);
            child.Parent = null;
            child.DestroyAll();
        }
    }

    Host? FindHost()
    {
        for (var p = Parent; p != null; p = p.Parent)
            if (p.Host != null) return p.Host;
        return null;
    }

    void EnterScene(Host host)
    {
        Host = host;
        InScene = true;
        // Hooks may add, move or remove components and children, even this node itself.
        for (var i = 0; i < _components.Count && InScene; i++) _components[i].NodeEntered();
        for (var i = 0; i < _children.Count && InScene; i++)
        {
            var child = _children[i];
            if (child is { _active: true, InScene: false }) child.EnterScene(host);
        }
    }

    void LeaveScene()
    {
        InScene = false;
        for (var i = 0; i < _components.Count && !InScene; i++) _components[i].NodeLeft();
        for (var i = 0; i < _children.Count && !InScene; i++)
            if (_children[i].InScene) _children[i].LeaveScene();
    }

    void ChildChanged()
    {
        for (var i = 0; i < _components.Count; i++) _components[i].ChildrenChanged();
    }

    public override string ToString() => Path;
}
