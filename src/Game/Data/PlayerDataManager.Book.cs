using Tarnmere.Game.Data.Book;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

// The collection book. Every change of it is saved at once.
public sealed partial class PlayerDataManager
{
    // Up to these prices an item's gift is gold, or energy; beyond them it is a gem.
    const int DearestWithGold = 100, DearestWithEnergy = 200;
    const int MostInGift = 5;

    /// <summary>Items whose gift has been claimed, but not drawn yet.</summary>
    readonly HashSet<int> _claimedGifts = [];

    /// <summary>The item's <see cref="MergeBookUnlockState"/> as a number.</summary>
    public int GetHandbookItemState(int id) => (int)mMergeBookData.StateOf(id);

    /// <summary>Whether the player has ever had the item.</summary>
    public bool IsUnlockInMergeBook(int id) => TableManager.Inst.GetItemInfoByID(id)?.State >= MergeBookUnlockState.Unlock;

    /// <summary>Whether the player has at least seen it.</summary>
    public bool IsVisibleInDetailWnd(int id) => TableManager.Inst.GetItemInfoByID(id)?.State >= MergeBookUnlockState.Visible;

    /// <summary>The player sees an item in an order or among rewards.</summary>
    public void TryVisibleItemInHandBook(int id) => RaiseInBook(id, MergeBookUnlockState.Visible);

    /// <summary>The player has an item. The first time it is presented.</summary>
    public void TryUnlockInfoInHandBook(MergeData? item)
    {
        if (item == null || !RaiseInBook(item.ID, MergeBookUnlockState.Unlock)) return;
        if (item is MergeGeneratorData generator) RefreshUnLockGeneratorType(generator.mGeneratorTable);
        ItemEvents.Inst.NewItemKnown.Raise(item);
    }

    /// <summary>The same without presenting it. Always true.</summary>
    public bool TryUnlockInfoInHandBook(ItemInfoTableData item)
    {
        RaiseInBook(item.ID, MergeBookUnlockState.Unlock);
        return true;
    }

    /// <summary>Claims the gift of an item that the player has had. Always true; <see cref="GetHandBookRandomReward"/> then pays it, once.</summary>
    public bool SetHandBookOpen(ItemInfoTableData item)
    {
        if (mMergeBookData.StateOf(item.ID) == MergeBookUnlockState.Unlock && RaiseInBook(item.ID, MergeBookUnlockState.Open)) _claimedGifts.Add(item.ID);
        return true;
    }

    /// <summary>Draws the gift of an item and gives it to the player.</summary>
    /// <param name="count">0 when there was nothing to claim, as after a double tap.</param>
    public AttrType GetHandBookRandomReward(ItemInfoTableData item, out int count)
    {
        var gift = item.BuyPrice <= DearestWithGold ? AttrType.gold : item.BuyPrice <= DearestWithEnergy ? AttrType.energy : AttrType.gem;
        count = 0;
        if (!_claimedGifts.Remove(item.ID)) return gift;
        count = gift == AttrType.gem ? 1 : Chance.Range(1, MostInGift + 1);
        AddMoney(count, gift, RefreshUI: false);
        // In the same frame as the claim, so that neither is ever kept without the other.
        SavePlayerBase();
        return gift;
    }

    /// <summary>Shows the loaded book in the tables.</summary>
    public void RefreshHandBookState() => mMergeBookData.ShowAll();

    bool RaiseInBook(int id, MergeBookUnlockState state)
    {
        if (!mMergeBookData.Raise(id, state)) return false;
        Save(PlayerSaveDataEnum.MergeBookData);
        return true;
    }
}
