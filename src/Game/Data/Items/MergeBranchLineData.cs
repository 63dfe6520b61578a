using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Items;

/// <summary>An item of a branch line's side board.</summary>
[Serializable]
public class MergeBranchLineData : MergeNormalData
{
    /// <summary>Null in a save that had none.</summary>
    List<int>? RewardSaved = [];

    /// <summary>The items that found no free cell, oldest first.</summary>
    public List<int> HeldBack { get => RewardSaved ??= []; set => RewardSaved = value; }

    protected override bool CountsUses => false;

    /// <summary>Holds back one item for each production.</summary>
    public void StoreReward(List<SerializeVector2> productions) => HeldBack.AddRange(productions.Select(static production => production.x));

    /// <summary>Takes over what two merging items hold back, the first one's first.</summary>
    public void MergeStoreReward(MergeData d1, MergeData d2)
    {
        if (d1 is MergeBranchLineData first) HeldBack.AddRange(first.HeldBack);
        if (d2 is MergeBranchLineData second) HeldBack.AddRange(second.HeldBack);
    }

    /// <summary>Removes the oldest held-back id. False, with -1, when there is none.</summary>
    public bool PopReward(out int res)
    {
        res = -1;
        if (HeldBack.Count == 0) return false;
        res = HeldBack[0];
        HeldBack.RemoveAt(0);
        return true;
    }

    public int GetCurRewardCount() => HeldBack.Count;

    public List<int> GetStoreRewards() => HeldBack;

    public override void Recycle()
    {
        RewardSaved = null;
        base.Recycle();
    }
}
