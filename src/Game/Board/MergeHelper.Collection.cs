using Tarnmere.Game.Activities.Bingo;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Orders;

namespace Tarnmere.Game.Board;

// Taking ordered items away: from the board first, then from its makers, then from the bag.
public static partial class MergeHelper
{
    const float CollectFlightTime = 0.7f;

    /// <summary>Sends all items of an order flying to its view. A missing item is reported as arrived, so that serving cannot hang.</summary>
    public static void CollectItem(OrderBaseTpl tpl)
    {
        for (var i = 0; i < tpl.mTotalNum; i++)
            if (!SearchAndCollectInMap(tpl) && !SearchAndCollectInMapKichen(tpl) && !SearchAndCollectInBag(tpl))
                tpl.Node.After(CollectFlightTime, tpl.HasCollect);
    }

    /// <summary>Takes the item of a bingo cell away without a flight. False when the player has none.</summary>
    public static bool CollectBingoItem(BingoItemData bingo)
    {
        if (SearchItemMap(bingo.ID) is { } item) MapManager.Inst!.RemoveDataFromMap(item, RecycleItem: true, RecycleData: true);
        else if (!RemoveMakerItemInKitchen(bingo.ID))
        {
            if (TakeFromBag(bingo.ID) is not { } taken) return false;
            taken.Recycle();
        }
        return true;
    }

    public static bool SearchAndCollectInMap(OrderBaseTpl tpl)
    {
        if (SearchItemMap(tpl.mId) is not { } item) return false;
        MapManager.Inst!.RemoveDataFromMap(item, RecycleItem: false, RecycleData: true);
        item.FlyToCollect(tpl);
        return true;
    }

    public static bool SearchAndCollectInMapKichen(OrderBaseTpl tpl)
    {
        if (SearchMakerItemInKitchen(tpl.mId) is not { } maker) return false;
        maker.FlyToCollectFromKitchen(tpl);
        return true;
    }

    public static bool SearchAndCollectInBag(OrderBaseTpl tpl)
    {
        if (SearchItemInBag(tpl.mId) is not { } item) return false;
        item.FlyToCollect(tpl);
        return true;
    }

    /// <summary>Takes an item out of the bag, or out of a maker in it, and returns its view, which lies over the bag button. Null when there is none.</summary>
    public static MergeItemBase? SearchItemInBag(int id)
    {
        if (MapManager.Inst is not { } board || TakeFromBag(id) is not { } data) return null;
        var view = board.GetMergeItem()!;
        data.InitFromSave();
        data.ClearPosTag();
        view.SetData(board, data, moveToDest: false, hasAnim: false, MoveAnimType.NormalMove, showBubbleAnim: false);
        view.Node.Position = MergeShell.Inst?.mBotUI?.mBagTf.CenterIn(board.selectingRoot) ?? Vector2.Zero;
        return view;
    }

    /// <summary>Takes an ingredient or a product out of a maker on the board, without a flight. False when none holds it.</summary>
    public static bool RemoveMakerItemInKitchen(int id)
    {
        if (SearchMakerItemInKitchen(id) is not { MData: MergeMakerData maker } view) return false;
        TakeFromMaker(maker, id)?.Recycle();
        view.RefreshMakerReadyState();
        if (view.isSelecting) MessageCenter.Inst.PublishMessage(MessageType.RemoveRawsFromKitchen);
        MergeBoardBase.PublishItemsChanged(MergeBoardBase.NoItem, id);
        return true;
    }

    /// <summary>Takes the first such item out of the bag, or out of a maker in it. Null when there is none.</summary>
    static MergeData? TakeFromBag(int id)
    {
        var entry = Player.GetMergeBagDatas().FirstOrDefault(item => !item.mIsLock && (item.ID == id || item is MergeMakerData m && CountInside(m, id) > 0));
        if (entry == null) return null;
        var taken = entry;
        if (entry is MergeMakerData maker && maker.InitFromSave()) taken = TakeFromMaker(maker, id);
        else Player.RemoveItemFromBag(entry);
        MergeBoardBase.PublishItemsChanged(MergeBoardBase.NoItem, id);
        return taken;
    }

    static MergeData? TakeFromMaker(MergeMakerData maker, int id)
    {
        if (maker.mProduction is { } product && product.ID == id)
        {
            maker.mProduction = null;
            return product;
        }
        return maker.GetDataKitchens()?.Find(raw => raw.ID == id) is { } ingredient && maker.TryRemoveFromKitchen(ingredient) ? ingredient : null;
    }
}
