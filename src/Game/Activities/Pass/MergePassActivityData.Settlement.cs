using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.Pass;

// The end of the pass: the reward beyond the top level, and the settlement of everything that was earned and not claimed.
public sealed partial class MergePassActivityData
{
    /// <summary>Claims the reward beyond the top level. The caller checks the premium.</summary>
    public bool GetLastOneReward()
    {
        if (!IsMaxLevel || LastOneReceived || IsSettled) return false;
        LastOneReceived = true;
        AddReward(RewardsLastOne);
        return true;
    }

    /// <summary>Ends the pass early once its window has shown the top level.</summary>
    public void CheckShowLevelIsMax()
    {
        if (State == ActivityState.Open && MaxLevel > 0 && LastShowLevel == MaxLevel && ChangeState(ActivityState.OpenTimeEnd)) Save();
    }

    /// <summary>What the settlement would pay. Changes nothing.</summary>
    /// <param name="CountPremium">As if the premium were unlocked now, with the levels that its experience adds.</param>
    public List<SerializeVector2> GetLastChanceReward(bool CountPremium)
    {
        var (exp, level, hasPremium) = (Exp, CurLevel, IsVip || CountPremium);
        var sums = new OrderedDictionary<int, int>();
        if (CountPremium && !IsVip)
        {
            PreCalculationExp(vipExp, ref exp, ref level);
            sums[(int)AttrType.EnergyMaximum] = 1;
        }
        // Experience among the rewards raises the level during the walk.
        foreach (var stage in allStages)
        {
            if (stage.Level > level) break;
            if (!stage.RewardsFreeReceived) Add(stage.RewardsFree);
            if (!stage.RewardsPayReceived && hasPremium) Add(stage.RewardsPay);
        }
        if (hasPremium && level == MaxLevel && !LastOneReceived) Add(RewardsLastOne);
        return [.. sums.SelectMany(static sum => Player.IdIsFishOrDec(sum.Key)
            ? Enumerable.Repeat(new SerializeVector2(sum.Key, 1), sum.Value)
            : [new SerializeVector2(sum.Key, sum.Value)])];

        void Add(Dictionary<int, int> rewards)
        {
            foreach (var (id, count) in rewards)
                if (id == (int)AttrType.Fossil) PreCalculationExp(count, ref exp, ref level);
                else sums[id] = sums.GetValueOrDefault(id) + count;
        }
    }

    /// <summary>Closes the pass, pays the settlement and returns it. A second call pays nothing.</summary>
    public List<SerializeVector2> GetAllReward(bool CountPremium)
    {
        if (IsSettled) return [];
        var rewards = GetLastChanceReward(CountPremium);
        IsVip |= CountPremium;
        try { ChangeState(ActivityState.Close); }
        catch (Exception failure) { Log.Failure("Closing the merge pass", failure); }
        Player.AddRewards(rewards, 1, refresh: true);
        RefreshRedPoints();
        Save();
        return rewards;
    }

    /// <summary>Grants the rewards of a claim and saves them together with its mark.</summary>
    internal void AddReward(Dictionary<int, int> rewards)
    {
        Player.AddRewards(rewards.Select(static reward => new SerializeVector2(reward.Key, reward.Value)), 1, refresh: true);
        Save();
    }
}
