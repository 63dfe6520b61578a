using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Aquariums;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

// Buying, selling and storing fish and decorations. A payment and its goods are saved in the same frame, as one unit.
public sealed partial class PlayerDataManager
{
    /// <inheritdoc cref="AquariumData.IsFish"/>
    public bool IsFish(int id) => AquariumData.IsFish(id);

    /// <summary>Whether the rig of a fish or decoration is installed.</summary>
    public bool HasFishDecAsset(int id) =>
        ResourceManager.Inst.CheckIfAddressableResourceExists(string.Format(ResourceManager.commonSpineFishDecSkeletonPath, id, id));

    /// <summary>Places a fish or decoration: one from the inventory, or a new one with the experience and energy that it grants.</summary>
    /// <param name="gold">Gold added for a new one: the negative price, or 0 for a reward.</param>
    /// <returns>A decoration's placement index; 0 for a fish or a locked aquarium.</returns>
    public int GetFishOrDecDataChange(int aquariumId, int id, int gold, bool fromInventory)
    {
        if (GetAquariumData(aquariumId) == null || TableManager.Inst.GetFishData(id) is not { } row) return 0;
        var isStored = fromInventory && mAquariumData.TakeStored(id);
        if (!isStored)
        {
            AddMoney(gold, AttrType.gold, RefreshUI: true);
            AddMoney(row.GetLvExpNum, AttrType.exp, RefreshUI: false);
            AddMoney(row.GetEnergyNum, AttrType.energy, RefreshUI: false);
        }
        var place = AddAquariumData(aquariumId, id);
        BuyFishIDs.Enqueue(new BuyFishOrDecData(id, place, isStored ? 0 : row.GetEnergyNum, isStored ? 0 : row.GetLvExpNum, row.GetAquariumNum));
        return place;
    }

    /// <summary>Takes the experience out of the pending arrivals, for the caller to show now; home will not show it again.</summary>
    public int TakeExperienceOfWaitingFish() => TakeFromWaitingFish(static bought => bought.expNum, static bought => bought with { expNum = 0 });

    /// <summary>The same for the energy.</summary>
    public int TakeEnergyOfWaitingFish() => TakeFromWaitingFish(static bought => bought.energy, static bought => bought with { energy = 0 });

    /// <summary>Adds a fish or decoration to an aquarium, without payment or experience.</summary>
    /// <inheritdoc cref="GetFishOrDecDataChange" path="/returns"/>
    public int AddAquariumData(int aquariumId, int id)
    {
        if (GetAquariumData(aquariumId) is not { } aquarium) return 0;
        var place = 0;
        if (IsFish(id)) aquarium.AddFish(id);
        else place = aquarium.AddDec(id);
        SaveFishBowlData();
        return place;
    }

    /// <summary>Removes a fish from an aquarium. Returns false when it is not there.</summary>
    public bool RemoveAquariumFishData(int aquariumId, int id)
    {
        if (GetAquariumData(aquariumId)?.RemoveFish(id) != true) return false;
        SaveFishBowlData();
        return true;
    }

    /// <summary>Removes the decoration with a placement index. Returns false when there is none.</summary>
    public bool RemoveAquariumDecData(int aquariumId, int place)
    {
        if (GetAquariumData(aquariumId)?.RemoveDec(place) != true) return false;
        SaveFishBowlData();
        return true;
    }

    /// <summary>Sells a fish or decoration of the current aquarium. Pays nothing when it is already gone, as after a double tap.</summary>
    public void SellFishOrDecData(int id, int place, int gold)
    {
        if (IsFish(id) ? RemoveAquariumFishData(GetCurrentAuqariumID(), id) : RemoveShownDec(id, place)) AddMoney(gold, AttrType.gold, RefreshUI: false);
    }

    /// <summary>Moves a fish from the current aquarium to the inventory.</summary>
    public void MoveFishToInventory(int id)
    {
        if (RemoveAquariumFishData(GetCurrentAuqariumID(), id)) AddInventoryFisnOrDec(id);
    }

    /// <summary>Moves a decoration from the current aquarium to the inventory.</summary>
    public void MoveDecToInventory(int id, int place)
    {
        if (RemoveShownDec(id, place)) AddInventoryFisnOrDec(id);
    }

    /// <summary>Adds one to the inventory. The caller saves.</summary>
    public void AddInventoryFisnOrDec(int id) => mAquariumData.Store(id);

    /// <summary>Removes one from the inventory. The caller saves.</summary>
    public void RemoveFishInventoryFisnOrDecc(int id) => mAquariumData.TakeStored(id);

    public int GetInventoryNum(int id) => mAquariumData.m_pInventoryDic.GetValueOrDefault(id);

    /// <summary>The inventory's counts by id.</summary>
    public IReadOnlyDictionary<int, int> GetInventoryDic() => Known(mAquariumData.m_pInventoryDic, static f => f.Key);

    /// <summary>The fish counts by id; null for a locked aquarium.</summary>
    public IReadOnlyDictionary<int, int>? GetAquariumAllFishDic(int aquariumId)
    {
        if (GetAquariumData(aquariumId) is not { } aquarium) return null;
        aquarium.CheckFishAndDec();
        return Known(aquarium.m_pFishDic, static f => f.Key);
    }

    /// <summary>The decorations by placement index; null for a locked aquarium.</summary>
    public IReadOnlyDictionary<int, DecData>? GetAquariumAllDecDic(int aquariumId) =>
        GetAquariumData(aquariumId) is { } aquarium ? Known(aquarium.m_pDecDic, static d => d.Value.m_nId) : null;

    /// <summary>A decoration of the current aquarium, or null.</summary>
    public DecData? GetCurAquariumDecDataOfIndex(int place) => GetCurrentShowAquariumData()?.GetDecData(place);

    int TakeFromWaitingFish(Func<BuyFishOrDecData, int> amountOf, Func<BuyFishOrDecData, BuyFishOrDecData> without)
    {
        var amount = BuyFishIDs.Sum(amountOf);
        for (var left = BuyFishIDs.Count; left > 0; left--) BuyFishIDs.Enqueue(without(BuyFishIDs.Dequeue()));
        return amount;
    }

    /// <summary>Checks the id as well: placement indexes repeat between aquariums, and the current one may have changed.</summary>
    bool RemoveShownDec(int id, int place) => GetCurAquariumDecDataOfIndex(place)?.m_nId == id && RemoveAquariumDecData(GetCurrentAuqariumID(), place);

    /// <summary>Filters out ids that are missing from the table. They stay in the save.</summary>
    static Dictionary<int, T> Known<T>(Dictionary<int, T> all, Func<KeyValuePair<int, T>, int> idOf) =>
        all.Any(e => TableManager.Inst.GetFishData(idOf(e)) == null) ? all.Where(e => TableManager.Inst.GetFishData(idOf(e)) != null).ToDictionary() : all;
}
