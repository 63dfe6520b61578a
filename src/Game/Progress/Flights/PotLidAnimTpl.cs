using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>A pot lid on its way to the task board.</summary>
[Pooled("RewardItems/Prefabs/PotLidAnimTpl")]
public sealed class PotLidAnimTpl : AnimTpl<PotLidAnimTpl>
{
    public void DoPotLidAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum)
    {
        Recycle();
    }
}
