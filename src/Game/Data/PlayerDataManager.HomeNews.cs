using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

// Fish and decorations that have come to the shop of the home, and the special fish that only rewards bring.
public sealed partial class PlayerDataManager
{
    /// <summary>Puts on sale what the player's level brings.</summary>
    public void GetUnlockFish()
    {
        foreach (var id in mAquariumData.UnlockByLevel(GetPlayerLevel())) NeedShowUnlockFishID.Enqueue(id);
        SaveFishBowlData();
    }

    /// <summary>Marks a fish or a decoration as new.</summary>
    public void AddNewFishOrDec(int id) => mAquariumData.MarkAsNew(id);

    /// <summary>The player has seen it.</summary>
    public void RemoveNewFishOrDec(int id)
    {
        if (mAquariumData.m_pNewUnLockList.Remove(id)) MessageCenter.Inst.PublishMessage(MessageType.FishRedPoint);
    }

    public bool CheckHaveNewUnLock(int id) => mAquariumData.m_pNewUnLockList.Contains(id);

    /// <summary>The latest fish, or decoration, that came to the shop; -1 for none.</summary>
    public int GetLastUnlockFish(bool isFish)
    {
        var place = mAquariumData.m_UnLockFishDec.FindLastIndex(id => IsOnSale(id, isFish));
        return place < 0 ? -1 : mAquariumData.m_UnLockFishDec[place];
    }

    /// <summary>The same one while the player has not seen it yet, else -1.</summary>
    public int GetLastNewFish(bool isFish)
    {
        var id = GetLastUnlockFish(isFish);
        return CheckHaveNewUnLock(id) ? id : -1;
    }

    public bool HaveNewFishOrDec(bool isFish) => mAquariumData.m_UnLockFishDec.Exists(id => IsOnSale(id, isFish) && CheckHaveNewUnLock(id));

    /// <summary>How many new things there are on the shop's page of an id, which is its thousand; with 0 on all pages.</summary>
    public int GetNewUnLockAllNum(int id) => mAquariumData.m_pNewUnLockList.Count(n => SpecialFishInTable(n) && (id == 0 || n / 1000 == id / 1000));

    public bool CheckHomeWndFishShopRedPoint() => GetNewUnLockAllNum(0) > 0;

    /// <summary>Whether only rewards bring this fish.</summary>
    public bool IsSpecialFish(int id) => id is > 2000 and < 3000 or > 5000 and < 6000;

    /// <summary>Whether a fish, or a decoration, still exists. The save may know some that do not.</summary>
    public bool SpecialFishInTable(int id) => TableManager.Inst.GetFishData(id) != null;

    /// <inheritdoc cref="Saved.AllAquariumsData.GetSpecialFish"/>
    public int GetSpecialFish()
    {
        var id = mAquariumData.GetSpecialFish();
        SaveFishBowlData();
        return id;
    }

    bool IsOnSale(int id, bool isFish) => IsFish(id) == isFish && SpecialFishInTable(id);
}
