using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A branch line: a side board on which charges of magic bring the items.</summary>
[Serializable]
public abstract class BranchLineActivityData : BaseActivityData
{
    /// <summary>Charges of magic that are left.</summary>
    public int mMagicTimes = 5;
    public int mHighestLevel = 1;

    /// <summary>What lies on the side board; null before it was first opened.</summary>
    public List<MergeData>? mMergeDatas;

    public override void AddReward(AttrType attr, int num, bool refresh) => mMagicTimes += num;
}
