using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data.Items;

// Starting, finishing and cancelling a making. While a maker works, its ingredients do not count for orders.
public partial class MergeMakerData
{
    static bool IsFree => PlayerDataManager.Inst.IsInBuff(AttrType.MakerFreeCD);

    /// <summary>Seconds until the running making finishes; never below 0.</summary>
    public double SecondsLeft => Math.Max(0, (FinishMakeTime - Time.Now).TotalSeconds);

    /// <summary>Gems to finish the running making now.</summary>
    public int GemsToFinish => mCurRecipe is { RecoverPerGem: > 0 } recipe ? (int)Math.Ceiling(SecondsLeft / recipe.RecoverPerGem) : 0;

    /// <summary>Starts the recipe that the ingredients match. Returns false when there is none or the maker is already working.</summary>
    public bool StartMaking()
    {
        if (mIsWorking) return false;
        // mCurRecipe stays set after a making, so the ingredients must be checked too.
        if (mCurRecipe == null || !HasIngredients || mProduction != null)
        {
            GlobalFunc.PrintToBoard("ImpossibleRecipe");
            return false;
        }
        mIsWorking = NeedUpdate = true;
        FinishMakeTime = Time.Now.AddSeconds(MakingTime);
        MessageCenter.Inst.PublishMessage(MessageType.StartMaking, mCurRecipe.ProductionId);
        PublishChange(null, Ingredients());
        ItemEvents.Inst.OrdersMayBeReady.Raise();
        ItemEvents.Inst.MakerStarted.Raise();
        if (IsFree)
        {
            FinishMakeTime = DateTime.MinValue;
            SendToView(UIInfoType.SpeedUpMaking);
        }
        return true;
    }

    public override void UpdateData(float realDeltaTime, float deltaTime)
    {
        if (!mIsWorking)
        {
            NeedUpdate = false;
            SendToView(UIInfoType.CancalFinish);
            return;
        }
        // Clamp the wait to the making time in case the clock was set back.
        var now = Time.Now;
        var longest = now.AddSeconds(MakingTime);
        if (FinishMakeTime > longest) FinishMakeTime = longest;
        if (FinishMakeTime > now)
        {
            SendToView(UIInfoType.DuraingMaking, (float)(FinishMakeTime - now).TotalSeconds / MakingTime);
            return;
        }
        DoMakeFinish();
        SendToView(UIInfoType.MakingFinish);
    }

    /// <summary>Ends a making: the ingredients turn into the product.</summary>
    public void DoMakeFinish()
    {
        StopWorking();
        if (mCurRecipe != null) MessageCenter.Inst.PublishMessage(MessageType.FinishMaking, mCurRecipe.ProductionId);
        if (mProduction != null) return;

        mProduction = mCurRecipe == null ? null : MergeDataFactory.CreateById(mCurRecipe.ProductionId);
        if (mProduction == null)
        {
            // The recipe is gone from the tables. The player keeps what was put in.
            ReturnIngredients();
            return;
        }
        PlayerDataManager.Inst.TryUnlockInfoInHandBook(mProduction);
        SoundManager.Inst.PlaySound(ConstData.kSoundPath_MakeComplete);
        EmptyKitchen();
        MessageCenter.Inst.PublishMessage(MessageType.AddProduction, mProduction.ID);
        ItemEvents.Inst.OrdersMayBeReady.Raise();
    }

    /// <summary>Ends a making without a product; the ingredients stay inside.</summary>
    public void CancelMaking()
    {
        if (!mIsWorking) return;
        StopWorking();
        if (mCurRecipe != null) MessageCenter.Inst.PublishMessage(MessageType.CancelMaking, mCurRecipe.ProductionId);
        ReturnIngredients();
        // The next update notifies the view.
        NeedUpdate = true;
    }

    public override bool Use(out List<SerializeVector2>? Productions)
    {
        Productions = null;
        if (mProduction == null) return false;
        Productions = ListPool<SerializeVector2>.Inst.Get();
        Productions.Add(new SerializeVector2(mProduction.ID, 0));
        return true;
    }

    public override void OnUseSuccess(out UIInfo? info)
    {
        info = new UIInfo { type = UIInfoType.PickProduction };
        if (mProduction != null)
        {
            // The board has created its own item of the same id.
            var id = mProduction.ID;
            mProduction = null;
            MessageCenter.Inst.PublishMessage(MessageType.RemoveProduction, id);
        }
        SoundManager.Inst.PlaySound(ConstData.kSoundPath_MakeOut);
    }

    public override void MakerCDBuff()
    {
        // A working maker finishes at its next update.
        FinishMakeTime = DateTime.MinValue;
        SendToView(UIInfoType.GetMakerBuff, mIsWorking ? 1 : 0);
    }

    public override void RemoveMakerCDBuff() => SendToView(UIInfoType.RemoveMakerBuff);

    void StopWorking()
    {
        mIsWorking = NeedUpdate = false;
        FinishMakeTime = DateTime.MinValue;
    }

    void ReturnIngredients()
    {
        PublishChange(Ingredients(), null);
        ItemEvents.Inst.OrdersMayBeReady.Raise();
    }

    static void PublishChange(List<int>? added, List<int>? removed)
    {
        var data = MessageDataPool<MultiMergeDataChangeData>.Inst.Get();
        data.SetData(added, removed);
        MessageCenter.Inst.PublishMessage(MessageType.MergeItemsChanged, data);
    }
}
