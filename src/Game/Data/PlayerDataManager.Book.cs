using Tarnmere.Game.Data.Book;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

// The collection book. Every change of it is saved at once.
public sealed partial class PlayerDataManager
{
    // An item's book reward is gold up to the first price, energy up to the second, and a gem above that.
    const int MaxPriceForGold = 100, MaxPriceForEnergy = 200;
    const int MaxBookReward = 5;

    /// <summary>Items whose reward has been claimed but not paid yet.</summary>
    readonly HashSet<int> _claimedGifts = [];

    /// <summary>The item's <see cref="MergeBookUnlockState"/> as a number.</summary>
    public int GetHandbookItemState(int id) => (int)mMergeBookData.StateOf(id);

    /// <summary>Whether the player has ever had the item.</summary>
    public bool IsUnlockInMergeBook(int id) => TableManager.Inst.GetItemInfoByID(id)?.State >= MergeBookUnlockState.Unlock;

    /// <summary>Whether the player has at least seen the item.</summary>
    public bool IsVisibleInDetailWnd(int id) => TableManager.Inst.GetItemInfoByID(id)?.State >= MergeBookUnlockState.Visible;

    /// <summary>Marks an item as seen, in an order or among rewards.</summary>
    public void TryVisibleItemInHandBook(int id) => RaiseInBook(id, MergeBookUnlockState.Visible);

    /// <summary>Unlocks an item in the book. The first time, this triggers the new-item window.</summary>
    public void TryUnlockInfoInHandBook(MergeData? item)
    {
        if (item == null || !RaiseInBook(item.ID, MergeBookUnlockState.Unlock)) return;
        if (item is MergeGeneratorData generator) RefreshUnLockGeneratorType(generator.mGeneratorTable);
        ItemEvents.Inst.NewItemKnown.Raise(item);
    }

    /// <summary>Unlocks an item in the book without the new-item window. Always returns true.</summary>
    public bool TryUnlockInfoInHandBook(ItemInfoTableData item)
    {
        RaiseInBook(item.ID, MergeBookUnlockState.Unlock);
        return true;
    }

    /// <summary>Claims the reward of an unlocked item. Always returns true; <see cref="GetHandBookRandomReward"/> then pays it, once.</summary>
    public bool SetHandBookOpen(ItemInfoTableData item)
    {
        if (mMergeBookData.StateOf(item.ID) == MergeBookUnlockState.Unlock && RaiseInBook(item.ID, MergeBookUnlockState.Open)) _claimedGifts.Add(item.ID);
        return true;
    }

    /// <summary>Draws and grants the book reward of an item.</summary>
    /// <param name="count">0 when there was nothing to claim, as after a double tap.</param>
    public AttrType GetHandBookRandomReward(ItemInfoTableData item, out int count)
    {
        var gift = item.BuyPrice <= MaxPriceForGold ? AttrType.gold : item.BuyPrice <= MaxPriceForEnergy ? AttrType.energy : AttrType.gem;
        count = 0;
        if (!_claimedGifts.Remove(item.ID)) return gift;
        count = gift == AttrType.gem ? 1 : Chance.Range(1, MaxBookReward + 1);
        AddMoney(count, gift, RefreshUI: false);
        // In the same frame as the claim, so that both are written as one unit.
        SavePlayerBase();
        return gift;
    }

    /// <summary>Copies the loaded states to the item table's rows.</summary>
    public void RefreshHandBookState() => mMergeBookData.ShowAll();

    bool RaiseInBook(int id, MergeBookUnlockState state)
    {
        if (!mMergeBookData.Raise(id, state)) return false;
        Save(PlayerSaveDataEnum.MergeBookData);
        return true;
    }
}
