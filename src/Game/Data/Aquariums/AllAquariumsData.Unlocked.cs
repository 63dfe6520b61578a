using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Aquariums;

// Which aquariums the player has, and which one is shown. There is always one: the first of the table.
public sealed partial class AllAquariumsData
{
    public Dictionary<int, AquariumData> UnlockedAquariumDic
    {
        get
        {
            if (unlockedAquariumDic.Count == 0) UnLockDefaultAquarium();
            return unlockedAquariumDic;
        }
    }

    /// <summary>The aquarium that is shown.</summary>
    public int CurrentShowAquariumID
    {
        get
        {
            if (!IsKnown(currentShowAquariumID)) UnLockDefaultAquarium();
            return currentShowAquariumID;
        }
        set => currentShowAquariumID = value;
    }

    /// <summary>The aquarium that opened last.</summary>
    public int NewUnlockedAquariumID
    {
        get
        {
            if (!IsKnown(newUnlockedAquariumID)) UnLockDefaultAquarium();
            return newUnlockedAquariumID;
        }
    }

    /// <summary>The first aquarium of the table; 0 before the tables are there.</summary>
    public static int FirstAquarium => TableManager.Inst.mFishBowlTable?.Keys.FirstOrDefault() ?? 0;

    /// <summary>Opens the first aquarium if need be, and leads to it whatever points to one that the player does not have.</summary>
    public void UnLockDefaultAquarium()
    {
        var first = FirstAquarium;
        if (first == 0) return;
        if (!unlockedAquariumDic.ContainsKey(first)) unlockedAquariumDic.Add(first, new AquariumData { m_nAquariumId = first });
        if (!IsKnown(currentShowAquariumID)) currentShowAquariumID = first;
        if (!IsKnown(newUnlockedAquariumID)) newUnlockedAquariumID = unlockedAquariumDic.Keys.Where(IsKnown).Max();
        unlockedAquariumDic[currentShowAquariumID].CheckNeedDialog();
    }

    /// <summary>Opens an aquarium.</summary>
    public void UnLockAquarium(int id)
    {
        if (unlockedAquariumDic.TryAdd(id, new AquariumData { m_nAquariumId = id })) newUnlockedAquariumID = id;
    }

    /// <summary>Opens the next aquarium when all others are complete. Returns its id; 0 for none.</summary>
    public int UnlockNext()
    {
        foreach (var (_, aquarium) in UnlockedAquariumDic)
            if (!aquarium.IsComplete) return 0;
        var next = NewUnlockedAquariumID + 1;
        if (TableManager.Inst.GetFishBowlData(next) == null || unlockedAquariumDic.ContainsKey(next)) return 0;
        UnLockAquarium(next);
        return next;
    }

    /// <summary>An aquarium that the player has, or null.</summary>
    public AquariumData? GetAquariumData(int id) => UnlockedAquariumDic.GetValueOrDefault(id);

    /// <summary>The aquarium that is shown; null only before the tables are there.</summary>
    public AquariumData? GetCurrentAquariumData() => GetAquariumData(CurrentShowAquariumID);

    /// <summary>The aquarium that opened last, likewise.</summary>
    public AquariumData? GetNewUnlockedAquariumData() => GetAquariumData(NewUnlockedAquariumID);

    /// <summary>Its prosperity; -1 when the player does not have it.</summary>
    public int GetProsperity(int id) => GetAquariumData(id)?.prosperity ?? -1;

    bool IsKnown(int id) => unlockedAquariumDic.ContainsKey(id) && TableManager.Inst.GetFishBowlData(id) != null;
}
