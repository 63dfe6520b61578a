using Tarnmere.Game.Data;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>Experience on its way to the player's level, or from there to a lock on the board.</summary>
public sealed class ExpAnimTpl : AnimTpl<ExpAnimTpl>
{
    public void DoExpAnim(Vector2 burst, float interval, float originalScale, float biggestScale, int addNum)
    {
        if (addNum > 0)
        {
            Credit(AttrType.exp, addNum);
            MessageCenter.Inst.PublishMessage(MessageType.OpenMergeMapLock);
        }
        Recycle();
    }

    /// <summary>Flies to a lock, which the last icon opens.</summary>
    public void DoSimpleFly(int level, Vector2 destination, float interval, bool isLast, float scale)
    {
        if (isLast)
        {
            UIManager.Inst.IsInAnim = false;
            if (level == PlayerDataManager.Inst.GetPlayerLevel()) MessageCenter.Inst.PublishMessage(MessageType.OpenMergeMapLock);
            else Tell(MessageType.OpenMergeMapLock, level);
            PlayerDataManager.Inst.RemoveUnLockInfos();
        }
        Recycle();
    }
}
