using Tarnmere.Game.Board;
using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    /// <summary>Whether the player has ever had the item.</summary>
    public bool IsUnlockInMergeBook(int id) => TableManager.Inst.GetItemInfoByID(id)?.State >= MergeBookUnlockState.Unlock;

    /// <summary>The highest item of a chain that the player has ever had, or null.</summary>
    public BaseMergeTableData? GetHighstUnlockByType(int mergeType, ItemType type)
    {
        BaseMergeTableData? highest = null;
        for (var level = 1; TableManager.Inst.GetBaseTableItemByMergeTypeAndLevel(mergeType, level, type) is { } item; level++)
            if (IsUnlockInMergeBook(item.ID)) highest = item;
        return highest;
    }
}
