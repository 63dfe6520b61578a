using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Experience on its way to the player's level, or from there to a lock on the board.</summary>
[Pooled("RewardItems/Prefabs/ExpAnimTpl")]
public sealed class ExpAnimTpl : CurveAnimTpl<ExpAnimTpl>
{
    const float Small = 0.4f;

    protected override float EndScale => Small;

    public override void AddListener()
    {
        base.AddListener();
        Node.Scale = new Vector2(Small);
    }

    public void DoExpAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum) =>
        Fly(burst, interval, originalScale, biggestScale, addNum);

    /// <summary>Flies straight to a lock, which the last icon opens.</summary>
    public void DoSimpleFly(int level, Vector2 destination, float interval, bool isLast, float scale)
    {
        Node.MoveToFirst();
        Node.Sequence()
            .Insert(interval, Node.MoveTo(destination, 0.8f).Ease(Ease.InSine))
            .Insert(interval, Node.ScaleTo(scale, 0.2f))
            .Insert(interval + 0.5f, Node.ScaleTo(0.5f, 0.1f))
            .Call(() =>
            {
                // In this order: the lock keeps pop-ups waiting from now on, and this icon did so until now.
                try
                {
                    if (isLast) OpenLock(level);
                }
                finally { Recycle(); }
            });
    }

    protected override Node? FindTarget() => UIManager.Inst.mTopUI?.ExpDestTf;

    protected override void OnArrive()
    {
        if (Amount > 0)
        {
            SoundManager.Inst.PlaySound(ConstData.kExp);
            PlayerDataManager.PublishChange(AttrType.exp, Amount);
        }
        if (UIManager.Inst.mTopUI?.mLevelLine is not { } line) return;
        line.Shake();
        line.IsInDataAnim = true;
    }

    static void OpenLock(int level)
    {
        if (level == PlayerDataManager.Inst.GetPlayerLevel()) MessageCenter.Inst.PublishMessage(MessageType.OpenMergeMapLock);
        else MessageCenter.Inst.PublishMessage(MessageType.OpenMergeMapLock, level);
        PlayerDataManager.Inst.RemoveUnLockInfos();
    }
}
