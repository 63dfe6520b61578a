using RedPoint;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Activities.Kitchen;

public sealed partial class KitchenOrderActivityData
{
    const int PacksPerDay = 5, FirstPackPrice = 10;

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

    /// <summary>Resets the daily limits of buying on a new day.</summary>
    public void CheckGetSpatulaTime()
    {
        if (!Days.IsToday(LastGetSpatulaTime)) (GetGemSpatulaNum, GetVideoSpatulaNum, LastGetSpatulaTime) = (0, 0, Time.Today);
    }

    public int GetSpatulaPrice() => FirstPackPrice << GetGemSpatulaNum;

    public bool CanGemGetSpatula() => GetGemSpatulaNum < PacksPerDay;

    public bool CanVideoGetSpatula() => GetVideoSpatulaNum < PacksPerDay;

    /// <summary>Buys a pack and saves. False when today's packs are sold or the gems do not suffice.</summary>
    public bool GemGetSpatula()
    {
        if (!CanGemGetSpatula() || !PlayerDataManager.Inst.TryCostGem(GetSpatulaPrice())) return false;
        AnalyticsManager.LogEvent(AnalyticsEventName.KitchenOrderGameGetSpatulaByGem);
        GetGemSpatulaNum++;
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
