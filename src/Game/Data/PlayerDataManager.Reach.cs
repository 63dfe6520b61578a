using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

// The chains that the player can reach with the generators unlocked in the book. Orders and shop offers draw from them.
public sealed partial class PlayerDataManager
{
    /// <summary>Offers show no generator or maker above this level.</summary>
    const int HighestOffered = 3;

    /// <summary>Merge types of the unlocked generators that can be used.</summary>
    public readonly List<int> UnLockGenType = [];

    /// <summary>Merge types of the ordinary items reachable from those generators.</summary>
    public readonly List<int> UnLockNormalType = [];

    public void InitUnlockGenType()
    {
        foreach (var row in mMergeBookData.Known(ItemType.Generator)) RefreshUnLockGeneratorType(row as GeneratorTableData);
    }

    /// <summary>Adds a generator's merge type, and those of everything it produces.</summary>
    public void RefreshUnLockGeneratorType(GeneratorTableData? row)
    {
        if (row is not { CanUseTime: > 0 } || UnLockGenType.Contains(row.MergeType)) return;
        UnLockGenType.Add(row.MergeType);
        foreach (var production in row.Productions ?? []) RefreshUnLockNormalType(TableManager.Inst.GetNormalItemDataByID(production.x));
    }

    /// <summary>Adds an item's merge type and, recursively, those of everything its chain yields when used.</summary>
    public void RefreshUnLockNormalType(NormalItemTableData? row)
    {
        if (row is not { PropType: 0 } || UnLockNormalType.Contains(row.MergeType)) return;
        UnLockNormalType.Add(row.MergeType);
        if (TableManager.Inst.GetNormolItemsByMergeType(row.MergeType) is not { } chain) return;
        foreach (var item in chain)
            if (item is NormalItemTableData { CanUse: 1 } usable)
                foreach (var obtain in usable.Obtains ?? []) RefreshUnLockNormalType(TableManager.Inst.GetNormalItemDataByID(obtain.x));
        ListPool<BaseMergeTableData>.Inst.Release(chain);
    }

    /// <summary>The highest item of a chain that the player has ever had, or null.</summary>
    public BaseMergeTableData? GetHighstUnlockByType(int mergeType, ItemType type) =>
        mMergeBookData.Known(type).Where(r => r.MergeType == mergeType).MaxBy(static r => r.MergeLevel);

    /// <summary>Whether any item of a chain is unlocked. Maker parts, which cannot work yet, do not count.</summary>
    public bool IsUnlockThisMergeType(int mergeType, ItemType type) =>
        mMergeBookData.Known(type).Any(r => r.MergeType == mergeType && r is not MakeMachineTableData { WorkTimeRate: <= 0 });

    /// <summary>Draws a reachable item of a merge level that is not among the used ids; null when there is none.</summary>
    public BaseMergeTableData? GetNormalItemByTaskLevelInBook(int level, List<int>? usedIds)
    {
        var items = new List<BaseMergeTableData>();
        foreach (var type in UnLockNormalType)
            if (TableManager.Inst.GetNormalItemByMergeTypeAndLevel(type, level) is { } item && usedIds?.Contains(item.ID) != true) items.Add(item);
        return items.Count == 0 ? null : Chance.Pick(items);
    }

    /// <summary>Draws an unlocked low-level generator.</summary>
    public int GetRandomGenInUnLock() => DrawLow(ItemType.Generator, ConstData.kDefaultGeneratorItem);

    /// <summary>Draws an unlocked low-level maker.</summary>
    public int GetRandomMakerInUnLock() => DrawLow(ItemType.MakeMachine, ConstData.kDefaultMakerItem);

    int DrawLow(ItemType type, int otherwise)
    {
        var low = mMergeBookData.Known(type).Where(static r => r.MergeLevel <= HighestOffered).ToList();
        return low.Count == 0 ? otherwise : Chance.Pick(low).ID;
    }
}
