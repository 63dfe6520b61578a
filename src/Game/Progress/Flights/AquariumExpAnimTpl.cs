using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Prosperity on its way to the aquarium button at home.</summary>
[Pooled("RewardItems/Prefabs/AquariumExpAnimTpl")]
public sealed class AquariumExpAnimTpl : CurveAnimTpl<AquariumExpAnimTpl>
{
    protected override float EndScale => 0.4f;

    public void DoAquariumExpAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum) =>
        Fly(burst, interval, originalScale, biggestScale, addNum);

    protected override Node? FindTarget() => FlightTargets.PlaceOf(FlightGoal.Prosperity);

    protected override void OnArrive()
    {
        SoundManager.Inst.PlaySound(ConstData.kAquariumExp);
        if (Amount > 0) MessageCenter.Inst.PublishMessage(MessageType.ProsperityAddAni, Amount);
        FlightTargets.Land(FlightGoal.Prosperity, new Landing(0, Amount, IsFirst));
    }
}
