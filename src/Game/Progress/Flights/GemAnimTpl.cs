using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Gems on their way to the top bar.</summary>
[Pooled("RewardItems/Prefabs/GemAnimTpl")]
public sealed class GemAnimTpl() : CounterAnimTpl<GemAnimTpl>(AttrType.gem, ConstData.kDiamondPath)
{
    public void DoGemAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool needBomb) =>
        Fly(burst, interval, originalScale, biggestScale, addNum, needBomb);
}
