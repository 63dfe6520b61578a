using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.SignIn;

public abstract partial class SignGiftBaseData
{
    /// <summary>Makes the gift of a row. A special fish is chosen now, so that the player sees which one waits.</summary>
    protected SignGiftBaseData(DailyGiftTableData row)
    {
        RewardIDCounts = PlayerDataManager.Inst.GetTableDataRewardToDic(row.RewardIDs) ?? [];
        Day = row.GetDay;
    }

    /// <summary>Gives it to the player.</summary>
    /// <param name="isDouble">Twice of everything but fish and decorations.</param>
    /// <param name="refresh">The counters on the screen follow at once.</param>
    public void GetReward(bool isDouble, bool refresh)
    {
        Received = true;
        foreach (var (id, count) in RewardIDCounts) PlayerDataManager.Inst.AddReward(id, isDouble ? count * 2 : count, refresh);
    }

    /// <summary>Puts another special fish in the place of one that exists no more.</summary>
    public void CheckSpecialReward()
    {
        var player = PlayerDataManager.Inst;
        foreach (var id in RewardIDCounts.Keys.Where(player.HasLeftTheTable).ToList())
        {
            RewardIDCounts.Remove(id);
            RewardIDCounts[player.GetSpecialFish()] = 1;
        }
    }
}
