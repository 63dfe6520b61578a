using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Board;

// Every change of the board's content.
public abstract partial class MergeBoardBase
{
    /// <summary>The id that stands for no item in a message.</summary>
    public const int NoItem = -1;

    /// <summary>Whether customers take what lies here: true for the main board and the bag.</summary>
    protected virtual bool CountsForOrders => false;

    /// <summary>Publishes which item the player has gained and which one lost; customers then recount.</summary>
    public static void PublishItemsChanged(int addId, int minusId)
    {
        var change = MessageDataPool<MergeDataChangeData>.Inst.Get();
        change.SetData(addId, minusId);
        MessageCenter.Inst.PublishMessage(MessageType.MergeItemsChanged, change);
        ItemEvents.Inst.OrdersMayBeReady.Raise();
    }

    /// <summary>An empty item view of this board's kind, under <see cref="selectingRoot"/>.</summary>
    public virtual MergeItemBase? GetMergeItem() => ObjectPool<MergeItem>.Inst.Get(selectingRoot);

    public virtual void AddDataToMap(MergeItemBase? it)
    {
        if (it == null) return;
        mMergeItems.Add(it);
        if (it.MData is not { } data) return;
        PlayerDataManager.Inst.TryUnlockInfoInHandBook(data);
        if (CountsForOrders && !data.mIsLock) PublishItemsChanged(data.ID, NoItem);
    }

    /// <param name="RecycleItem">The view returns to its pool, which frees its cell.</param>
    /// <param name="RecycleData">The data ends with the view; otherwise it stays usable and keeps its cell position.</param>
    public virtual void RemoveDataFromMap(MergeItemBase it, bool RecycleItem, bool RecycleData)
    {
        mMergeItems.Remove(it);
        if (CountsForOrders && it.MData is { mIsLock: false } data) PublishItemsChanged(NoItem, data.ID);
        if (RecycleItem && RecycleData) it.Recycle(null);
        else if (RecycleItem) it.RecycleWithOutData(false);
        Deselect(it);
    }

    /// <summary>Replaces an item's data and keeps its view. The caller has given the new data its cell position.</summary>
    public virtual void ChangeDataInMap(MergeItemBase it, MergeData? newData, bool showBubbleAnim)
    {
        var minusId = IdForOrders(it.MData);
        it.MData?.Recycle();
        if (newData != null)
        {
            it.MergeToNewOne(newData, showBubbleAnim);
            PlayerDataManager.Inst.TryUnlockInfoInHandBook(newData);
        }
        if (!CountsForOrders) return;
        if (it == mSelectMergeItem) PublishSelection();
        PublishItemsChanged(IdForOrders(newData), minusId);
    }

    /// <summary>Removes an item that is used up.</summary>
    public void DisappearItem(MergeItemBase mergeItem) => RemoveDataFromMap(mergeItem, true, true);

    /// <summary>Adds a new item that flies from a point of the board's frame to a free cell.</summary>
    protected MergeItemBase? LaunchItem(MergeData data, Vector2 from, SlotItemBase slot)
    {
        if (GetMergeItem() is not { } view) return null;
        view.Node.Position = from;
        view.SetData(this, data, false, true, MoveAnimType.NormalMove, false);
        view.BindInSlot(slot, true, true, MoveAnimType.GenerateMove);
        AddDataToMap(view);
        return view;
    }

    /// <summary>Whether a view still lies on this board with this data. Check after every wait: an order may have taken it.</summary>
    protected bool StillHolds(MergeItemBase view, MergeData? data) => view.MData == data && mMergeItems.Contains(view);

    static int IdForOrders(MergeData? data) => data is { mIsLock: false } ? data.ID : NoItem;
}
