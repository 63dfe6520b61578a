namespace Tarnmere.Game.Core.Pools;

/// <summary>The pools of views that only the board and its side boards need: leaving the board empties them all at once.</summary>
static class MergePools
{
    static readonly Holder<Dictionary<Type, Action>> Filled = new(static () => []);

    /// <summary>Registers a pool that has just been created.</summary>
    public static void Add(Type view, Action clear) => Filled.Value[view] = clear;

    public static void Clear()
    {
        // A cleared pool is created again at its next use, and registers again then.
        var pools = Filled.Value.Values.ToArray();
        Filled.Forget();
        foreach (var clear in pools) clear();
    }
}
