using Tarnmere.Game.Core;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Board;

// Items in bubbles are opened in time or burst into a small consolation.
public abstract partial class MergeBoardBase
{
    public int BubbleCount => mMergeItems.Count(static item => item.IsLocking);

    public virtual bool HasMaxBubbleCount => false;

    /// <summary>A bubble's time is up.</summary>
    /// <param name="price">The gems that opening it would have cost.</param>
    public virtual void DisappearBubble(MergeItemBase mergeItem, int price)
    {
        BoardGuides.CloseBubbleHints();
        BurstBubble(mergeItem, price switch
        {
            <= ConstData.kBubblePriceLevel1 => ConstData.kBubbleLeft1,
            <= ConstData.kBubblePriceLevel2 => ConstData.kBubbleLeft2,
            _ => ConstData.kBubbleLeft3,
        });
    }

    public void TryUnlockMergeItemByGem()
    {
        if (mSelectMergeItem is not MergeItemBase { MData: { mIsLock: true } data } bubble) return;
        if (!PlayerDataManager.Inst.TryCostGem(data.GetUnlockNeedGem())) return;
        bubble.Unlock();
        AfterUnlockBubble(data.ID, true);
    }

    /// <summary>Opens the selected bubble after a video or a free use.</summary>
    public void TryUnlockMergeItemByAD()
    {
        if (mSelectMergeItem is not MergeItemBase { MData: { mIsLock: true } data } bubble) return;
        bubble.Unlock();
        AfterUnlockBubble(data.ID, false);
    }

    protected virtual void AfterUnlockBubble(int id, bool ByGem) => HideBubbleTip();

    /// <summary>Turns a bubble into the item with this id.</summary>
    protected void BurstBubble(MergeItemBase bubble, int leftOverId)
    {
        if (bubble.MData is not { mIsLock: true } data || MergeDataFactory.CreateById(leftOverId) is not { } leftOver) return;
        bubble.CancelDrag();
        leftOver.SetSlotPos(data.mSlotX, data.mSlotY);
        ChangeDataInMap(bubble, leftOver, true);
    }
}
