using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Aquariums;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

// Fish and decorations come and go. What is paid and what it is paid for are saved in the same frame, so that neither is
// ever kept without the other.
public sealed partial class PlayerDataManager
{
    /// <inheritdoc cref="AquariumData.IsFish"/>
    public bool IsFish(int id) => AquariumData.IsFish(id);

    /// <summary>Whether a fish or decoration can be drawn on this device.</summary>
    public bool HasFishDecAsset(int id) =>
        ResourceManager.Inst.CheckIfAddressableResourceExists(string.Format(ResourceManager.commonSpineFishDecSkeletonPath, id, id));

    /// <summary>Places a fish or decoration: a stored one, or a new one with the experience and energy that it brings.</summary>
    /// <param name="gold">What a new one changes the player's gold by: the price below 0, or 0 for a gift.</param>
    /// <returns>The number of a decoration's place; 0 for a fish, and when the player does not have the aquarium.</returns>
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

    /// <summary>The experience of all that has yet to arrive at home, for the caller to show now. It will not fly again there.</summary>
    public int TakeExperienceOfWaitingFish()
    {
        var experience = BuyFishIDs.Sum(static bought => bought.expNum);
        for (var left = BuyFishIDs.Count; left > 0; left--) BuyFishIDs.Enqueue(BuyFishIDs.Dequeue() with { expNum = 0 });
        return experience;
    }

    /// <summary>Puts a fish or decoration into an aquarium, for nothing.</summary>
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

    /// <summary>Takes a fish out of an aquarium. False when it is not there.</summary>
    public bool RemoveAquariumFishData(int aquariumId, int id)
    {
        if (GetAquariumData(aquariumId)?.RemoveFish(id) != true) return false;
        SaveFishBowlData();
        return true;
    }

    /// <summary>Takes the decoration from a place. False when nothing stands there.</summary>
    public bool RemoveAquariumDecData(int aquariumId, int place)
    {
        if (GetAquariumData(aquariumId)?.RemoveDec(place) != true) return false;
        SaveFishBowlData();
        return true;
    }

    /// <summary>Sells a fish, or the decoration of a place, from the shown aquarium. A second tap finds nothing and is paid nothing.</summary>
    public void SellFishOrDecData(int id, int place, int gold)
    {
        if (IsFish(id) ? RemoveAquariumFishData(GetCurrentAuqariumID(), id) : RemoveShownDec(id, place)) AddMoney(gold, AttrType.gold, RefreshUI: false);
    }

    /// <summary>Stores a fish of the shown aquarium.</summary>
    public void MoveFishToInventory(int id)
    {
        if (RemoveAquariumFishData(GetCurrentAuqariumID(), id)) AddInventoryFisnOrDec(id);
    }

    /// <summary>Stores a decoration of the shown aquarium.</summary>
    public void MoveDecToInventory(int id, int place)
    {
        if (RemoveShownDec(id, place)) AddInventoryFisnOrDec(id);
    }

    /// <summary>Stores one more. What it came from saves it.</summary>
    public void AddInventoryFisnOrDec(int id) => mAquariumData.Store(id);

    /// <summary>Takes one from what is stored.</summary>
    public void RemoveFishInventoryFisnOrDecc(int id) => mAquariumData.TakeStored(id);

    public int GetInventoryNum(int id) => mAquariumData.m_pInventoryDic.GetValueOrDefault(id);

    /// <summary>What is stored, and how many of it.</summary>
    public IReadOnlyDictionary<int, int> GetInventoryDic() => Known(mAquariumData.m_pInventoryDic, static f => f.Key);

    /// <summary>How many there are of each fish; null for an aquarium that the player does not have.</summary>
    public IReadOnlyDictionary<int, int>? GetAquariumAllFishDic(int aquariumId)
    {
        if (GetAquariumData(aquariumId) is not { } aquarium) return null;
        aquarium.CheckFishAndDec();
        return Known(aquarium.m_pFishDic, static f => f.Key);
    }

    /// <summary>The decorations by the numbers of their places, likewise.</summary>
    public IReadOnlyDictionary<int, DecData>? GetAquariumAllDecDic(int aquariumId) =>
        GetAquariumData(aquariumId) is { } aquarium ? Known(aquarium.m_pDecDic, static d => d.Value.m_nId) : null;

    /// <summary>A decoration of the shown aquarium, or null.</summary>
    public DecData? GetCurAquariumDecDataOfIndex(int place) => GetCurrentShowAquariumData()?.GetDecData(place);

    /// <summary>False, too, when something else stands there: aquariums number their places alike, and another one may be shown by now.</summary>
    bool RemoveShownDec(int id, int place) => GetCurAquariumDecDataOfIndex(place)?.m_nId == id && RemoveAquariumDecData(GetCurrentAuqariumID(), place);

    /// <summary>What is in no table any more stays in the save, but is not shown.</summary>
    static Dictionary<int, T> Known<T>(Dictionary<int, T> all, Func<KeyValuePair<int, T>, int> idOf) =>
        all.Any(e => TableManager.Inst.GetFishData(idOf(e)) == null) ? all.Where(e => TableManager.Inst.GetFishData(idOf(e)) != null).ToDictionary() : all;
}
