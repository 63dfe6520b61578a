using RedPoint;
using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Activities.Kitchen;

public sealed partial class KitchenOrderActivityData : IDailyPacks
{
    DateTime IDailyPacks.CountedOn { get => LastGetSpatulaTime; set => LastGetSpatulaTime = value; }
    int IDailyPacks.BoughtPacks { get => GetGemSpatulaNum; set => GetGemSpatulaNum = value; }
    int IDailyPacks.WatchedPacks { get => GetVideoSpatulaNum; set => GetVideoSpatulaNum = value; }

    /// <summary>How many rolls the spatulas pay for.</summary>
    public int RollsLeft => mSpatulaCount / ConstData.kKitchenOrderRollCost;

    /// <summary>Neither saves nor publishes: the spatulas that fly report themselves when they land.</summary>
    public void AddSpatula(int Num)
    {
        mSpatulaCount += Num;
        RedPointManager.Inst.AddRedPointCount(ConstData.kKitchenOrderGameSpatula, Num);
    }

    public void CostSpatula(int Num)
    {
        AddSpatula(-Num);
        MessageCenter.Inst.PublishMessage(MessageType.KitchenOrderSpalutorChange, -Num);
    }

    /// <summary>Always published: reward tiles send no spatulas flying.</summary>
    public override void AddReward(AttrType attr, int num, bool refresh)
    {
        AddSpatula(num);
        MessageCenter.Inst.PublishMessage(MessageType.KitchenOrderSpalutorChange, num);
    }

    public void RefreshRedPoint()
    {
        RedPointManager.Inst.AddRedPointCount(ConstData.kKitchenOrderGameSpatula, 0, clearAll: true);
        RedPointManager.Inst.AddRedPointCount(ConstData.kKitchenOrderGameSpatula, mSpatulaCount);
    }

    public void CheckGetSpatulaTime() => DailyPacks.Renew(this);

    public int GetSpatulaPrice() => DailyPacks.PriceOf(this);

    public bool CanGemGetSpatula() => DailyPacks.CanBuy(this);

    public bool CanVideoGetSpatula() => DailyPacks.CanWatch(this);

    /// <summary>Buys a pack and saves. False when today's packs are sold or the gems do not suffice.</summary>
    public bool GemGetSpatula()
    {
        if (!DailyPacks.TryPay(this)) return false;
        AnalyticsManager.LogEvent(AnalyticsEventName.KitchenOrderGameGetSpatulaByGem);
        AddSpatula(ConstData.kKitchenOrderGemBuySpatula);
        Save();
        return true;
    }

    /// <summary>Grants what a watched video pays, and saves.</summary>
    public void VideoGetSpatula()
    {
        AnalyticsManager.LogEvent(AnalyticsEventName.KitchenOrderGameGetSpatulaByVideo);
        GetVideoSpatulaNum++;
        AddSpatula(ConstData.kKitchenOrderAdBuySpatula);
        Save();
    }
}
