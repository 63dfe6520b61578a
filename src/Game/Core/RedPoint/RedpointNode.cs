namespace RedPoint;

/// <summary>A node of the red-dot tree: its own count, and the sum of all counts below it.</summary>
sealed class RedpointNode(string name, RedpointNode? parent)
{
    readonly Dictionary<string, RedpointNode> _children = [];
    Action<int>? _changed;

    public string Name => name;
    public RedpointNode? Parent => parent;

    /// <summary>Whether this path was registered itself. Other nodes are only ancestors and have no count of their own.</summary>
    public bool IsRegistered { get; set; }

    public int SelfRedpointCount { get; private set; }
    public int ChildRedpointCount { get; private set; }
    public int RedpointCount => SelfRedpointCount + ChildRedpointCount;

    /// <summary>Whether the node can be removed.</summary>
    public bool IsUseless => !IsRegistered && _children.Count == 0 && _changed == null;

    public RedpointNode? Find(ReadOnlySpan<char> child) =>
        _children.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(child, out var found) ? found : null;

    public RedpointNode Make(ReadOnlySpan<char> child)
    {
        if (Find(child) is { } known) return known;
        var made = new RedpointNode(child.ToString(), this);
        _children.Add(made.Name, made);
        return made;
    }

    /// <summary>Takes the node out of the tree with all below it.</summary>
    public void Remove() => parent?._children.Remove(Name);

    /// <summary>Changes the own count, and with it the sums of all ancestors.</summary>
    public void Add(int delta)
    {
        if (delta == 0) return;
        SelfRedpointCount += delta;
        AddAbove(delta);
        Notify();
    }

    /// <summary>Subtracts this subtree's total from its ancestors.</summary>
    public void LeaveSums()
    {
        if (RedpointCount == 0) return;
        AddAbove(-RedpointCount);
        parent?.Notify();
    }

    public void Listen(Action<int> callback)
    {
        _changed += callback;
        Call(callback);
    }

    public void Forget(Action<int> callback) => _changed -= callback;
    public void ForgetAll() => _changed = null;

    void AddAbove(int delta)
    {
        for (var above = parent; above != null; above = above.Parent) above.ChildRedpointCount += delta;
    }

    /// <summary>Notifies this node and its ancestors, the root first. All sums are up to date by then, so a callback may query others.</summary>
    void Notify()
    {
        parent?.Notify();
        foreach (var callback in Delegate.EnumerateInvocationList(_changed)) Call(callback);
    }

    void Call(Action<int> callback)
    {
        try { callback(RedpointCount); }
        catch (Exception failure) { Log.Failure(callback, $"red dot {Name}", failure); }
    }
}
