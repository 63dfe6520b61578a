using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Board;

// What the board shows under a dragged item, and the drops that all boards share.
public abstract partial class MergeBoardBase
{
    bool isDragging;
    SlotItemBase? mCoverSlot;

    /// <summary>The last cell of this drag at which the item would merge, and the real time at which it came there.</summary>
    (SlotItemBase? AbsorbSlot, double AbsorbTime) mAbSort;

    /// <summary>The marker is hidden meanwhile.</summary>
    public bool IsDragging
    {
        get => isDragging;
        set
        {
            if (isDragging == value) return;
            isDragging = value;
            if (value) ShowSelectSpine(false);
            else PlaceMarker();
        }
    }

    /// <summary>The cell under the dragged item. It glows when the item would merge there or go into its maker.</summary>
    public SlotItemBase? CurCoverItem
    {
        get => mCoverSlot;
        set
        {
            if (value == mCoverSlot) return;
            mCoverSlot?.FadeOutEff();
            mCoverSlot = value;
            if (value == null || mSelectMergeItem is not MergeItemBase dragged || value.GetItem() == dragged) return;
            var meaning = MeaningOfDrop(dragged, value);
            if (meaning == Behaviour.Merge) mAbSort = (value, Time.RealSinceStart);
            if (meaning is Behaviour.Merge or Behaviour.PushInMaker) value.CanMergeLoopEff();
        }
    }

    /// <summary>What an item dragged onto the bag button asks for: 1 room in the bag, 0 room on the main board.</summary>
    protected virtual int BagDirection => 1;

    public void ClearAbsorb() => mAbSort = default;

    /// <summary>The cell under a view; null outside the board and over its own cell.</summary>
    public SlotItemBase? GetOverCanSlot(MergeItemBase mergeItem) => SlotUnder(mergeItem) is { } slot && slot.GetItem() != mergeItem ? slot : null;

    public virtual void OnBeginDrag(MergeItemBase mergeItem)
    {
        // The view may have refused the press that began this drag.
        if (mSelectMergeItem != mergeItem) SelectMergeItem = mergeItem;
        IsDragging = true;
        ClearAbsorb();
        HideBubbleTip();
    }

    public virtual void OnDragging(MergeItemBase mergeItem)
    {
        CurCoverItem = GetOverCanSlot(mergeItem);
        // Also over a cell: a fast hand gets there from the bag button in one frame, and the button must let go.
        if (CountsForOrders) MergeHelper.CheckOverBag(mCoverSlot == null ? mergeItem.Node.WorldPosition : FarAway, BagDirection);
    }

    public virtual void OnEndDrag(MergeItemBase mergeItem) => CurCoverItem = null;

    /// <summary>The drag ends without a drop: the window lost the focus, or the item is needed elsewhere.</summary>
    public virtual void OnCancelDrag(MergeItemBase mergeItem)
    {
        CurCoverItem = null;
        if (CountsForOrders) MergeHelper.CheckOverBag(FarAway, BagDirection);
        IsDragging = false;
    }

    /// <param name="showTip">Whether to show a toast when a maker refuses the item.</param>
    public virtual Behaviour AnlaysisBehaviour(MergeItemBase from, MergeItemBase to, bool showTip) => Behaviour.None;

    /// <summary>Whether two items are equal and have a next level.</summary>
    protected static bool CanMergeInto(MergeItemBase from, MergeItemBase to) =>
        from.MData is { } a && to.MData is { } b && a.ID == b.ID && a.CanMerge() && b.CanMerge() && NextLevelOf(b) != null;

    /// <summary>Whether dropping the view on this cell breaks its ice.</summary>
    protected static bool Thaws(MergeItemBase view, SlotItemBase slot) =>
        view.MData is { mIsLock: false } data && slot is SlotItem cell && cell.GetFreezeId() == data.ID;

    protected static BaseMergeTableData? NextLevelOf(MergeData data) => data.mBaseTableData is { } row
        ? TableManager.Inst.GetBaseTableItemByMergeTypeAndLevel(row.MergeType, row.MergeLevel + 1, data.mItemType)
        : null;

    protected SlotItemBase? SlotUnder(MergeItemBase view) => CaculateSlotByPos(view.Node.Position.X, view.Node.Position.Y);

    /// <summary>Where a released item lands: the equal item that it touched a moment ago, else the cell under it. Null outside the board.</summary>
    protected SlotItemBase? GetDropSlot(MergeItemBase view)
    {
        var (slot, since) = (mAbSort.AbsorbSlot, Time.RealSinceStart - mAbSort.AbsorbTime);
        var isAbsorbed = slot != null && since is > 0 and < ConstData.kAbsortInterval && MeaningOfDrop(view, slot) == Behaviour.Merge;
        return isAbsorbed ? slot : SlotUnder(view);
    }

    /// <summary>Moves the view to a free cell, merges or swaps it with the cell's item, or sends it back.</summary>
    protected void DropOnSlot(MergeItemBase view, SlotItemBase slot)
    {
        var other = slot.GetItem();
        if (other == null && mUsefulSlot.Contains(slot)) view.BindInSlot(slot, true, true, MoveAnimType.NormalMove);
        else if (other == null || other == view || other.IsBusy) view.CancelMove();
        else DropOnItem(view, other, AnlaysisBehaviour(view, other, true));
    }

    protected virtual void DropOnItem(MergeItemBase view, MergeItemBase other, Behaviour meaning)
    {
        if (meaning == Behaviour.Merge) MergeingTwoItems(view, other);
        else if (meaning == Behaviour.Switch) SwitchMergeItems(view, other);
        else view.CancelMove();
    }

    public void SwitchMergeItems(MergeItemBase from, MergeItemBase to)
    {
        if (GetSlot(from) is not { } fromSlot || GetSlot(to) is not { } toSlot)
        {
            from.CancelMove();
            return;
        }
        // The dragged item last, so that it stays on top.
        to.BindInSlot(fromSlot, true, true, MoveAnimType.NormalMove);
        from.BindInSlot(toSlot, true, true, MoveAnimType.NormalMove);
    }

    /// <summary>A thaw counts as a merge.</summary>
    Behaviour MeaningOfDrop(MergeItemBase view, SlotItemBase slot) => slot.GetItem() switch
    {
        null => Thaws(view, slot) ? Behaviour.Merge : Behaviour.None,
        { IsBusy: true } => Behaviour.None,
        var other => AnlaysisBehaviour(view, other, false),
    };
}
