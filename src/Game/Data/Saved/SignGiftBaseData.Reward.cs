using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Data.Saved;

public abstract partial class SignGiftBaseData
{
    /// <summary>Makes the gift of a row. A special fish is chosen now, so that the player sees which one waits.</summary>
    protected SignGiftBaseData(DailyGiftTableData row)
    {
        foreach (var reward in row.RewardIDs ?? [])
        {
            if (reward.x == (int)AttrType.SpecialFish) RewardIDCounts[PlayerDataManager.Inst.GetSpecialFish()] = 1;
            else RewardIDCounts[reward.x] = reward.y;
        }
        Day = row.GetDay;
    }

    /// <summary>Gives it to the player.</summary>
    /// <param name="isDouble">Twice of everything but fish and decorations.</param>
    /// <param name="refresh">The counters on the screen follow at once.</param>
    public void GetReward(bool isDouble, bool refresh)
    {
        Received = true;
        var player = PlayerDataManager.Inst;
        foreach (var (id, count) in RewardIDCounts)
        {
            if (player.IdIsFishOrDec(id)) player.GetFishOrDecDataChange(player.GetCurAquariumId(), id, 0, false);
            else player.AddReward(id, isDouble ? count * 2 : count, refresh);
        }
    }

    /// <summary>Puts another special fish in the place of one that exists no more.</summary>
    public void CheckSpecialReward()
    {
        var player = PlayerDataManager.Inst;
        foreach (var id in RewardIDCounts.Keys.Where(id => player.IsSpecialFish(id) && !player.SpecialFishInTable(id)).ToList())
        {
            RewardIDCounts.Remove(id);
            RewardIDCounts[player.GetSpecialFish()] = 1;
        }
    }
}
