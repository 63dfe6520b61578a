using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Data.Tables;

public sealed partial class TableManager
{
    /// <summary>
    /// The sources of an item or of a lower level of it: usable items first, then generators, one per chain. The caller releases the pooled
    /// list.
    /// </summary>
    public List<BaseMergeTableData> GetSourcesById(int id)
    {
        var sources = ListPool<BaseMergeTableData>.Inst.Get();
        var wanted = ListPool<int>.Inst.Get();
        var type = (ItemType)TryGetBaseTabledataType(id, out var item);
        for (var level = 1; level <= item?.MergeLevel; level++)
            if (GetBaseTableItemByMergeTypeAndLevel(item.MergeType, level, type) is { } lower) wanted.Add(lower.ID);

        if (mNormalItemTable != null)
            foreach (var (_, row) in mNormalItemTable)
                // Items that yield all their draws at once are gifts, not sources that the player can look for.
                if (row.CanUse != 0 && row.ObtainType != 5 && Gives(row.Obtains, wanted)) RefreshRecordDic(row, sources, 0);
        var firstGenerator = sources.Count;
        if (mGeneratorTable != null)
            foreach (var (_, row) in mGeneratorTable)
                if (Gives(row.Productions, wanted)) RefreshRecordDic(row, sources, firstGenerator);

        ListPool<int>.Inst.Release(wanted);
        return sources;
    }

    static bool Gives(SerializeVector2[]? yields, List<int> wanted)
    {
        foreach (var yield in yields ?? [])
            if (wanted.Contains(yield.x)) return true;
        return false;
    }

    /// <summary>Keeps the best source of each chain, among the entries from an index on.</summary>
    static void RefreshRecordDic(BaseMergeTableData row, List<BaseMergeTableData> sources, int first)
    {
        var known = sources.FindIndex(first, s => s.MergeType == row.MergeType);
        if (known < 0) sources.Add(row);
        else if (IsBetter(row, sources[known])) sources[known] = row;
    }

    /// <summary>Prefers the highest unlocked level; when none is unlocked, the lowest.</summary>
    static bool IsBetter(BaseMergeTableData row, BaseMergeTableData than)
    {
        var isKnown = PlayerDataManager.Inst.IsUnlockInMergeBook(row.ID);
        if (isKnown != PlayerDataManager.Inst.IsUnlockInMergeBook(than.ID)) return isKnown;
        return isKnown ? row.MergeLevel > than.MergeLevel : row.MergeLevel < than.MergeLevel;
    }
}
