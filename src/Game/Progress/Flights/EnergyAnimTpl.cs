using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Energy on its way to the top bar. Its sound plays at take-off, not at the landing.</summary>
[Pooled("RewardItems/Prefabs/EnergyAnimTpl")]
public sealed class EnergyAnimTpl() : CounterAnimTpl<EnergyAnimTpl>(AttrType.energy, ConstData.kEnergyPath)
{
    public void DoEnergyAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool needBomb) =>
        Fly(burst, interval, originalScale, biggestScale, addNum, needBomb);

    protected override void OnDepart() => PlaySound();

    protected override void PlayArrival() { }
}
