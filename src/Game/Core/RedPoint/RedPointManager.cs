namespace RedPoint;

/// <summary>
/// The red dots of the whole game. A feature sets its count at a path; the buttons that lead there
/// listen to the parent paths. Nothing is saved: the owners recount when they load.
/// </summary>
public sealed class RedPointManager : IRedPointManager
{
    const char Separator = '|';

    static readonly Holder<RedPointManager> Instance = new(static () => new RedPointManager());

    RedpointNode _root = new("", null);

    public static RedPointManager Inst => Instance.Value;

    public void Clear() => _root = new RedpointNode("", null);

    public void InsertNode(string name) => Register(name);

    public void DeleteNode(string name, bool contentChild)
    {
        if (Find(name) is not { } node) return;
        if (contentChild)
        {
            node.LeaveSums();
            node.Remove();
        }
        else
        {
            node.IsRegistered = false;
            node.Add(-node.SelfRedpointCount);
            if (node.IsUseless) node.Remove();
        }
        // Prunes ancestors that existed only for this path.
        for (var above = node.Parent; above is { IsUseless: true }; above = above.Parent) above.Remove();
    }

    public void AddRedPointCount(string name, int delta, bool clearAll = false)
    {
        var node = Find(name);
        if (node == null && !clearAll) node = Register(name);
        if (node is not { IsRegistered: true }) return;
        node.Add(clearAll ? -node.SelfRedpointCount : Math.Max(delta, -node.SelfRedpointCount));
    }

    /// <summary>The total count of a path; 0 for an unknown one.</summary>
    public int GetRedPointCount(string name) => Find(name)?.RedpointCount ?? 0;

    public bool RegistCallBack(string name, Action<int> callback)
    {
        var node = Find(name) ?? Register(name);
        node?.Listen(callback);
        return node != null;
    }

    public void UnRegistCallBack(string name, Action<int> callback) => Find(name)?.Forget(callback);

    public void UnRegistAllCallBack(string name) => Find(name)?.ForgetAll();

    RedpointNode? Find(string name)
    {
        if (string.IsNullOrEmpty(name)) return null;
        var node = _root;
        foreach (var part in name.AsSpan().Split(Separator))
            if (node != null) node = node.Find(name.AsSpan()[part]);
        return node;
    }

    RedpointNode? Register(string name)
    {
        if (string.IsNullOrEmpty(name)) return null;
        var node = _root;
        foreach (var part in name.AsSpan().Split(Separator)) node = node.Make(name.AsSpan()[part]);
        node.IsRegistered = true;
        return node;
    }
}
