using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Core;

public static partial class GlobalFunc
{
    /// <summary>Takes the first such item out of a list. False when there is none.</summary>
    public static bool SubList<T>(List<T> list, T item) => list.Remove(item);

    /// <summary>
    /// Whether every one of the ids finds one of its own among the others: two equal ones need two. What is matched is taken
    /// out of <paramref name="raws"/>, so give a copy.
    /// </summary>
    public static bool IsSubList<T>(IReadOnlyList<T> ids, List<T> raws)
    {
        for (var i = 0; i < ids.Count; i++)
            if (!raws.Remove(ids[i])) return false;
        return true;
    }

    /// <summary>Whether both hold the same numbers equally often, in whatever order. Nothing equals null.</summary>
    public static bool ListEquals(int[]? array, List<int>? list)
    {
        if (array == null || list == null || array.Length != list.Count) return false;
        var rest = ListPool<int>.Inst.Get();
        rest.AddRange(list);
        var isEqual = IsSubList(array, rest);
        ListPool<int>.Inst.Release(rest);
        return isEqual;
    }

    /// <summary>Whether the two share a number.</summary>
    public static bool CheckHasSameInTwoList(List<int> first, List<int> second)
    {
        foreach (var number in first)
            if (second.Contains(number)) return true;
        return false;
    }
}
