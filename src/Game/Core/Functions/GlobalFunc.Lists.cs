using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Core;

public static partial class GlobalFunc
{
    /// <summary>
    /// Multiset inclusion: two equal ids need two matches. Matches are removed from <paramref name="raws"/>, so pass a copy.
    /// </summary>
    public static bool IsSubList<T>(IReadOnlyList<T> ids, List<T> raws)
    {
        for (var i = 0; i < ids.Count; i++)
            if (!raws.Remove(ids[i])) return false;
        return true;
    }

    /// <summary>Multiset equality. Returns false when either is null.</summary>
    public static bool ListEquals(int[]? array, List<int>? list)
    {
        if (array == null || list == null || array.Length != list.Count) return false;
        var rest = ListPool<int>.Inst.Get();
        rest.AddRange(list);
        var isEqual = IsSubList(array, rest);
        ListPool<int>.Inst.Release(rest);
        return isEqual;
    }
}
