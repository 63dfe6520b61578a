using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Prosperity on its way to the aquarium. Until the home window shows where that is, it arrives at once.</summary>
[Pooled("RewardItems/Prefabs/AquariumExpAnimTpl")]
public sealed class AquariumExpAnimTpl : AnimTpl<AquariumExpAnimTpl>
{
    public void DoAquariumExpAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum)
    {
        if (addNum > 0) MessageCenter.Inst.PublishMessage(MessageType.ProsperityAddAni, addNum);
        Recycle();
    }
}
