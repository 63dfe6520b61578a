using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Data.Tables;

public sealed partial class TableManager
{
    public NormalItemTableData? GetNormalItemDataByID(int id) => mNormalItemTable?.GetValueOrDefault(id);
    public GeneratorTableData? GetGenByMergeID(int id) => mGeneratorTable?.GetValueOrDefault(id);
    public MakeMachineTableData? GetMakeMachineByID(int id) => mMakeMachineTable?.GetValueOrDefault(id);
    public ItemInfoTableData? GetItemInfoByID(int id) => mItemInfoTable?.GetValueOrDefault(id);

    /// <summary>The <see cref="ItemType"/> of an id as a number, with its row; 0 when nothing on a board has it.</summary>
    public int TryGetBaseTabledataType(int id, out BaseMergeTableData? row)
    {
        row = GetNormalItemDataByID(id);
        if (row != null) return (int)ItemType.Normal;
        row = GetGenByMergeID(id);
        if (row != null) return (int)ItemType.Generator;
        row = GetMakeMachineByID(id);
        return (int)(row != null ? ItemType.MakeMachine : ItemType.None);
    }

    /// <summary>The row of a merge item of any kind.</summary>
    public BaseMergeTableData? GetBaseTableDataByID(int id)
    {
        TryGetBaseTabledataType(id, out var row);
        return row;
    }

    public bool IsInThisMergeType(int id, int mergeType) => GetBaseTableDataByID(id)?.MergeType == mergeType;

    /// <summary>An item by its place in a chain: what two items of the level before merge into. Null after the last level.</summary>
    public BaseMergeTableData? GetBaseTableItemByMergeTypeAndLevel(int mergeType, int level, ItemType type) => type switch
    {
        ItemType.Normal => GetNormalItemByMergeTypeAndLevel(mergeType, level),
        ItemType.Generator => Find(mGeneratorTable, mergeType, level),
        ItemType.MakeMachine => GetMakeMachineByTypeAndLevel(mergeType, level),
        _ => null,
    };

    public NormalItemTableData? GetNormalItemByMergeTypeAndLevel(int mergeType, int level) => Find(mNormalItemTable, mergeType, level);
    public MakeMachineTableData? GetMakeMachineByTypeAndLevel(int mergeType, int level) => Find(mMakeMachineTable, mergeType, level);

    /// <summary>Whether an item is the highest level of its chain.</summary>
    public bool GetIsHighestLevel(BaseMergeTableData? row, ItemType type) => row != null && type switch
    {
        ItemType.Normal => IsHighest(mNormalItemTable, row),
        ItemType.Generator => IsHighest(mGeneratorTable, row),
        ItemType.MakeMachine => IsHighest(mMakeMachineTable, row),
        _ => true,
    };

    /// <summary>The maker that represents its chain: the highest one unlocked, even if it is only a part, otherwise the lowest that works.</summary>
    public BaseMergeTableData? GetHightestMergeMakerDataByType(int mergeType)
    {
        if (PlayerDataManager.Inst.GetHighstUnlockByType(mergeType, ItemType.MakeMachine) is { } known
            && GetMakeMachineByID(known.ID) is not { WorkTimeRate: < 0 })
            return known;
        return mMakeMachineTable?.Values.Where(m => m.MergeType == mergeType && m.WorkTimeRate > 0).MinBy(static m => m.MergeLevel);
    }

    /// <summary>All ordinary items of a chain. The caller releases the pooled list.</summary>
    public List<BaseMergeTableData>? GetNormolItemsByMergeType(int mergeType) =>
        mNormalItemTable == null ? null : Chain(mNormalItemTable, mergeType, ListPool<BaseMergeTableData>.Inst.Get());

    public List<BaseMergeTableData>? GetGensByMergeType(int mergeType) => mGeneratorTable == null ? null : Chain(mGeneratorTable, mergeType, []);
    public List<BaseMergeTableData>? GetMakeMachineByMergeType(int mergeType) => mMakeMachineTable == null ? null : Chain(mMakeMachineTable, mergeType, []);

    /// <summary>All items of an order level. The caller releases the pooled list.</summary>
    public List<NormalItemTableData> GetNormalTableDataByRecipe(int recipeLevel)
    {
        var items = ListPool<NormalItemTableData>.Inst.Get();
        if (mNormalItemTable == null) return items;
        foreach (var (_, item) in mNormalItemTable)
            if (item.RecipeLevel == recipeLevel) items.Add(item);
        return items;
    }

    /// <summary>How likely the merge that made an item brings a bubble with a second one.</summary>
    public float GetExtraMergeRata(MergeData? item) => (item as MergeNormalData)?.mNormalTableData?.ExMergeRange ?? 0;

    static TRow? Find<TRow>(Dictionary<int, TRow>? table, int mergeType, int level) where TRow : BaseMergeTableData
    {
        if (table == null) return null;
        foreach (var (_, row) in table)
            if (row.MergeType == mergeType && row.MergeLevel == level) return row;
        return null;
    }

    static bool IsHighest<TRow>(Dictionary<int, TRow>? table, BaseMergeTableData item) where TRow : BaseMergeTableData
    {
        if (table == null) return true;
        foreach (var (_, row) in table)
            if (row.MergeType == item.MergeType && row.MergeLevel > item.MergeLevel) return false;
        return true;
    }

    static List<BaseMergeTableData> Chain<TRow>(Dictionary<int, TRow> table, int mergeType, List<BaseMergeTableData> into) where TRow : BaseMergeTableData
    {
        foreach (var (_, row) in table)
            if (row.MergeType == mergeType) into.Add(row);
        return into;
    }
}
