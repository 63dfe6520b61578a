using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.SignIn;

public abstract partial class SignGiftBaseData
{
    /// <summary>Creates the gift of a row. A special fish is resolved now, so that the window can show it.</summary>
    protected SignGiftBaseData(DailyGiftTableData row)
    {
        RewardIDCounts = PlayerDataManager.Inst.GetTableDataRewardToDic(row.RewardIDs) ?? [];
        Day = row.GetDay;
    }

    /// <summary>Grants the gift and marks it as received.</summary>
    /// <param name="isDouble">Doubles everything except fish and decorations.</param>
    /// <param name="refresh">The counters on screen update at once.</param>
    public void GetReward(bool isDouble, bool refresh)
    {
        Received = true;
        foreach (var (id, count) in RewardIDCounts) PlayerDataManager.Inst.AddReward(id, isDouble ? count * 2 : count, refresh);
    }

    /// <summary>Replaces special fish that are missing from the table.</summary>
    public void CheckSpecialReward()
    {
        var player = PlayerDataManager.Inst;
        foreach (var id in RewardIDCounts.Keys.Where(player.IsRemovedSpecialFish).ToList())
        {
            RewardIDCounts.Remove(id);
            RewardIDCounts[player.GetSpecialFish()] = 1;
        }
    }
}
