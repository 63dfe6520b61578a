namespace Tarnmere.Game.Core.Pools;

/// <summary>A pool of lists. The receiver of a list, from here or from a query that says so, releases it once.</summary>
public sealed class ListPool<T>
{
    static readonly Holder<ListPool<T>> Instance = new(static () => new ListPool<T>());

    readonly Stack<List<T>> _idle = [];

    public static ListPool<T> Inst => Instance.Value;

    /// <summary>An empty list.</summary>
    public List<T> Get() => _idle.TryPop(out var list) ? list : [];

    /// <summary>An empty list that is released at the end of a using statement.</summary>
    public Lease Borrow(out List<T> list) => new(list = Get());

    public void Release(List<T> list)
    {
        if (_idle.Contains(list))
        {
            // Two owners of one list would write into each other's results.
            Log.Error($"A list of {typeof(T).Name} was given back twice.");
            return;
        }
        list.Clear();
        _idle.Push(list);
    }

    /// <summary>Releases a pooled list when it is disposed of.</summary>
    public readonly struct Lease(List<T> list) : IDisposable
    {
        public void Dispose() => Inst.Release(list);
    }
}
