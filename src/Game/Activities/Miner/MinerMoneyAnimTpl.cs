using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Progress.Effects;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>Ore on its way to the counter of the mine's window, or else to its side panel.</summary>
[Pooled("MinerGameInMerge/Prefab/MinerMoneyAnimTpl", BoardOnly = true)]
public sealed class MinerMoneyAnimTpl : CurveAnimTpl<MinerMoneyAnimTpl>
{
    bool _needBomb;

    protected override float EndScale => MinerGameWnd.Current != null ? 0.35f : 0.6f;

    public void DoMinerMoneyAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool needBomb)
    {
        _needBomb = needBomb;
        // At home there is nowhere to fly to, but the button there shows a count.
        if (FindTarget() == null) MessageCenter.Inst.PublishMessage(MessageType.DiggerMoneyChanged, addNum);
        Fly(burst, interval, originalScale, biggestScale, addNum);
    }

    protected override Node? FindTarget() =>
        MinerGameWnd.Current?.GetMinerMoneyDest() ?? (CustomerHandler.HasSingle ? CustomerHandler.Inst.GetHandlerDestTf(ActivityType.MergeMiners) : null);

    protected override void OnArrive()
    {
        if (_needBomb) ObjectPool<BombAnimTpl>.Inst.Get(UIManager.Inst.TipLayer)?.DoAnim(Node.WorldPosition);
        if (IsFirst) SoundManager.Inst.PlaySound(ConstData.kDiamondPath);
        if (MinerGameWnd.Current is { } window)
        {
            MessageCenter.Inst.PublishMessage(MessageType.DiggerMoneyChanged, Amount);
            window.MinerMoneyShowEff();
        }
        else if (CustomerHandler.HasSingle) CustomerHandler.Inst.ShakeHandler(ActivityType.MergeMiners);
    }
}
