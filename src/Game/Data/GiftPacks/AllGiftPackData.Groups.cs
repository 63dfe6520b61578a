using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.GiftPacks;

public sealed partial class AllGiftPackData
{
    /// <summary>Returns a group, creating it on first use.</summary>
    public GiftPackGroupData GetGiftPackGroup(int type) => AllGiftPackGroup.GetValueOrDefault(type) ?? CreateGiftGroupData(type);

    public GiftPackGroupData CreateGiftGroupData(int type) => AllGiftPackGroup[type] = new GiftPackGroupData(type);

    /// <summary>Closes all expired packs.</summary>
    public void CheckAllGiftEndTime()
    {
        // Iterates over the table, because a listener of a closed pack may add a group during the loop.
        foreach (var (type, _) in TableManager.Inst.mGiftPackGroupTable ?? [])
            if (AllGiftPackGroup.TryGetValue(type, out var group)) group.CheckTimeEnd();
    }

    /// <summary>True for the first call of a day.</summary>
    public bool IsFirstVisitOfDay()
    {
        var today = Time.Today.Year * 1000 + Time.Today.DayOfYear;
        if (LoginDayOfyear == today) return false;
        LoginDayOfyear = today;
        return true;
    }
}
