using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Gold on its way to the top bar.</summary>
[Pooled("RewardItems/Prefabs/GoldAnimTpl")]
public sealed class GoldAnimTpl() : CounterAnimTpl<GoldAnimTpl>(AttrType.gold, ConstData.kGetCoin)
{
    public void DoGoldAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool needBomb) =>
        Fly(burst, interval, originalScale, biggestScale, addNum, needBomb);
}
