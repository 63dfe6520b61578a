using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

// Fish and decorations unlocked by level with their "new" marks, and the special fish, which only rewards grant.
public sealed partial class PlayerDataManager
{
    /// <summary>Unlocks the fish and decorations of the player's level in the aquarium shop.</summary>
    public void GetUnlockFish()
    {
        foreach (var id in mAquariumData.UnlockByLevel(GetPlayerLevel())) NeedShowUnlockFishID.Enqueue(id);
        SaveFishBowlData();
    }

    /// <summary>Takes the next fish or decoration to announce. What the player has found in the shop meanwhile needs no announcement.</summary>
    public bool TryTakeShopNews(out int id)
    {
        while (NeedShowUnlockFishID.TryDequeue(out id))
            if (CheckHaveNewUnLock(id)) return true;
        return false;
    }

    /// <summary>Marks a fish or decoration as new. The caller saves.</summary>
    public void AddNewFishOrDec(int id) => mAquariumData.MarkAsNew(id);

    /// <summary>Clears the "new" mark of a fish or decoration.</summary>
    public void RemoveNewFishOrDec(int id)
    {
        if (mAquariumData.m_pNewUnLockList.Remove(id)) MessageCenter.Inst.PublishMessage(MessageType.FishRedPoint);
    }

    public bool CheckHaveNewUnLock(int id) => mAquariumData.m_pNewUnLockList.Contains(id);

    /// <summary>The most recently unlocked fish or decoration; -1 for none.</summary>
    public int GetLastUnlockFish(bool isFish)
    {
        var place = mAquariumData.m_UnLockFishDec.FindLastIndex(id => IsOnSale(id, isFish));
        return place < 0 ? -1 : mAquariumData.m_UnLockFishDec[place];
    }

    /// <summary>The most recently unlocked fish or decoration if it is still marked new, otherwise -1.</summary>
    public int GetLastNewFish(bool isFish)
    {
        var id = GetLastUnlockFish(isFish);
        return CheckHaveNewUnLock(id) ? id : -1;
    }

    public bool HaveNewFishOrDec(bool isFish) => mAquariumData.m_UnLockFishDec.Exists(id => IsOnSale(id, isFish) && CheckHaveNewUnLock(id));

    /// <summary>The number of "new" marks on the shop page of an id (id / 1000); on all pages for id 0.</summary>
    public int GetNewUnLockAllNum(int id) => mAquariumData.m_pNewUnLockList.Count(n => SpecialFishInTable(n) && (id == 0 || n / 1000 == id / 1000));

    public bool CheckHomeWndFishShopRedPoint() => GetNewUnLockAllNum(0) > 0;

    /// <summary>Whether the fish is only available as a reward.</summary>
    public bool IsSpecialFish(int id) => id is > 2000 and < 3000 or > 5000 and < 6000;

    /// <summary>Whether the table has a fish or decoration. A save may hold ids that were removed since.</summary>
    public bool SpecialFishInTable(int id) => TableManager.Inst.GetFishData(id) != null;

    /// <inheritdoc cref="Aquariums.AllAquariumsData.GetSpecialFish"/>
    public int GetSpecialFish()
    {
        var id = mAquariumData.GetSpecialFish();
        SaveFishBowlData();
        return id;
    }

    bool IsOnSale(int id, bool isFish) => IsFish(id) == isFish && SpecialFishInTable(id);
}
