using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Board;

// What a release means on the main board, and the ways into a maker and the bag.
public sealed partial class MapManager
{
    readonly List<MergeItem> mItemsFromBag = [];

    /// <summary>The recipe that the ingredient of the last analysis completes.</summary>
    RecipeTableData? mTempRecipe;

    public override void OnEndDrag(MergeItemBase mergeItem)
    {
        base.OnEndDrag(mergeItem);
        mTempRecipe = null;
        if (mergeItem is MergeItem view) Drop(view);
        IsDragging = false;
    }

    public override Behaviour AnlaysisBehaviour(MergeItemBase from, MergeItemBase to, bool showTip)
    {
        if (from.IsLocking || to.IsLocking) return Behaviour.Switch;
        if (from.MData?.ID == to.MData?.ID) return CanMergeInto(from, to) ? Behaviour.Merge : Behaviour.Switch;
        if (to.MData?.IsMakeMachine() != true || !CheckIsSubRecipe(from, to, out var recipe, showTip)) return Behaviour.Switch;
        mTempRecipe = recipe;
        return Behaviour.PushInMaker;
    }

    /// <summary>Whether a maker takes this item now.</summary>
    /// <param name="theOnltyRecipe">The recipe that the item completes, or null.</param>
    public bool CheckIsSubRecipe(MergeItemBase from, MergeItemBase to, out RecipeTableData? theOnltyRecipe, bool ShowTip)
    {
        theOnltyRecipe = null;
        if (to.MData is not MergeMakerData maker || !maker.CanPutIn() || from.MData is not MergeNormalData { IsSpecial: false } item) return false;
        if (maker.CheckCanAddToKitchen(item, out theOnltyRecipe)) return true;
        if (ShowTip) GlobalFunc.PrintToBoard("ImpossibleRecipe", to.Node.WorldPosition);
        return false;
    }

    public void PushMergeToMaker(MergeItem item, MergeItem dest, RecipeTableData? theonlyRecipe)
    {
        if (dest.MData is not MergeMakerData maker || item.MData is not { } ingredient) return;
        Unlist(item);
        maker.AddToKitchen(ingredient, theonlyRecipe);
        BoardGuides.AfterIngredientsChanged(dest);
        dest.RefreshMakerReadyState();
        var message = MessageDataPool<AddRawToKitchenData>.Inst.Get();
        message.SetData(ingredient.ID, maker);
        MessageCenter.Inst.PublishMessage(MessageType.AddRawsToKitchen, message);
        SelectMergeItem = dest;
        dest.PlayClick();
        SoundManager.Inst.PlaySound(ConstData.kSoundPath_MakerIn);
    }

    /// <summary>Removes the view of an item whose data has been put into the bag.</summary>
    public void PushMergeInBag(MergeItem it)
    {
        Unlist(it);
        Deselect(it);
        MessageCenter.Inst.PublishMessage(MessageType.ChangeBag);
    }

    /// <summary>Puts an item from the bag on a random free cell. The caller has made sure that there is one.</summary>
    public void PushDataFromBag(MergeData mergeData)
    {
        var slot = GetUsefulSlotByRamdon() ?? throw new InvalidOperationException("The board is full; ask IsBoardFull before taking an item out of the bag.");
        mergeData.SetSlotPos(slot.SlotPos.X, slot.SlotPos.Y);
        var view = TakeView();
        view.SetData(this, mergeData, true, false, MoveAnimType.NormalMove, false);
        mMergeItems.Add(view);
        mItemsFromBag.Add(view);
    }

    /// <summary>Lets the items flash that were taken out since the bag opened.</summary>
    public void ShakeItemsFromBag()
    {
        foreach (var view in mItemsFromBag.Where(mMergeItems.Contains)) view.PlayMergeEff(1);
        mItemsFromBag.Clear();
    }

    protected override void DropOnItem(MergeItemBase view, MergeItemBase other, Behaviour meaning)
    {
        if (meaning == Behaviour.PushInMaker) PushMergeToMaker((MergeItem)view, (MergeItem)other, mTempRecipe);
        else base.DropOnItem(view, other, meaning);
    }

    void Drop(MergeItem view)
    {
        if (BoardGuides.AllowsOnlyGuidedDrop) DropOnGuidedMaker(view);
        else if (GetDropSlot(view) is not { } slot) DropOutside(view);
        else if (Thaws(view, slot)) MergingToUnFreeze((SlotItem)slot, view);
        else DropOnSlot(view, slot);
    }

    void DropOnGuidedMaker(MergeItem view)
    {
        if (SlotUnder(view)?.GetItem() is not MergeItem { inMakerGuideDest: true } maker || AnlaysisBehaviour(view, maker, true) != Behaviour.PushInMaker)
        {
            view.CancelMove();
            return;
        }
        PushMergeToMaker(view, maker, mTempRecipe);
        Player.NextForceGuide();
    }

    void DropOutside(MergeItem view)
    {
        if (!MergeHelper.TryPushInBag(view))
        {
            view.CancelMove();
            return;
        }
        PushMergeInBag(view);
        MergeShell.Inst?.mBotUI?.PopUpBag();
    }

    /// <summary>Takes an item off the board without a message: in a maker or the bag it still counts for orders.</summary>
    void Unlist(MergeItem view)
    {
        mMergeItems.Remove(view);
        view.RecycleWithOutData(true);
    }
}
