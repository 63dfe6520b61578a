using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data;
using Tarnmere.Game.Progress.Rewards;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>A fish or decoration on its way to its card, or at home to the shop.</summary>
[Pooled("RewardItems/Prefabs/FishAnimTpl")]
public sealed class FishAnimTpl : AnimTpl<FishAnimTpl>
{
    public RigView fishSkeleton = null!;
    public int mID;

    public void SetData(int id)
    {
        mID = id;
        if (Load<RigData>(RewardLook.RigAddressOf(id), out var rig)) RewardLook.ShowFish(fishSkeleton, rig, id);
    }

    /// <param name="scale">The size to which it grows before it flies.</param>
    public void DoMoveToMergeCardAnim(float scale) => StartTask(
        CardFlight.Steps(this, PlayerDataManager.Inst.IsFish(mID) ? FlightGoal.Fish : FlightGoal.Decorations, new Landing(mID, 1, IsFirst: true), scale));

    public override void RemoveListener()
    {
        fishSkeleton.Rig = null;
        base.RemoveListener();
    }
}
