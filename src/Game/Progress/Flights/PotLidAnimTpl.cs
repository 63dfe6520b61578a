using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>A pot lid on its way to the task board.</summary>
[Pooled("RewardItems/Prefabs/PotLidAnimTpl")]
public sealed class PotLidAnimTpl : CurveAnimTpl<PotLidAnimTpl>
{
    protected override float EndScale => 0.6f;

    public void DoPotLidAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum) =>
        Fly(burst, interval, originalScale, biggestScale, addNum);

    protected override Node? FindTarget() => FlightTargets.ShownPlaceOf(FlightGoal.PotLids);

    protected override void OnArrive() => FlightTargets.Land(FlightGoal.PotLids, new Landing(0, Amount, IsFirst));
}
