using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Aquariums;

// Unlocks by level, and the cycle of special fish.
public sealed partial class AllAquariumsData
{
    const int FirstSpecialFish = 2001;
    const int LastSpecialFish = 2999;

    /// <summary>Unlocks everything up to a level, marks it as new and returns the ids.</summary>
    public List<int> UnlockByLevel(int level)
    {
        var news = new List<int>();
        foreach (var (id, row) in TableManager.Inst.mFishDecDataTable ?? [])
            if (row.Lv >= 0 && row.Lv <= level && !m_UnLockFishDec.Contains(id)) news.Add(id);
        m_UnLockFishDec.AddRange(news);
        foreach (var id in news) MarkAsNew(id);
        return news;
    }

    public void MarkAsNew(int id)
    {
        if (!m_pNewUnLockList.Contains(id)) m_pNewUnLockList.Add(id);
    }

    /// <summary>Advances to the next special fish and returns it, wrapping around after the last.</summary>
    public int GetSpecialFish()
    {
        currentSpecialFishID = currentSpecialFishID is >= FirstSpecialFish - 1 and < LastSpecialFish ? currentSpecialFishID + 1 : FirstSpecialFish;
        if (TableManager.Inst.GetFishData(currentSpecialFishID) == null) currentSpecialFishID = FirstSpecialFish;
        return currentSpecialFishID;
    }
}
