using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>Ore on its way to the panel of the mine.</summary>
[Pooled("MinerGameInMerge/Prefab/MinerMoneyAnimTpl", BoardOnly = true)]
public sealed class MinerMoneyAnimTpl : AnimTpl<MinerMoneyAnimTpl>
{
    public void DoMinerMoneyAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool needBomb)
    {
        MessageCenter.Inst.PublishMessage(MessageType.DiggerMoneyChanged, addNum);
        Recycle();
    }
}
