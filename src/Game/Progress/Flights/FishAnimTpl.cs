using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>A fish or decoration on its way to the player's stock.</summary>
[Pooled("RewardItems/Prefabs/FishAnimTpl")]
public sealed class FishAnimTpl : AnimTpl<FishAnimTpl>
{
    public int mID;

    public void SetData(int id) => mID = id;

    public void DoMoveToMergeCardAnim(float scale) => Recycle();
}
