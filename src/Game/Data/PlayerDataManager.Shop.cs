using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Offers;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    /// <summary>When the hot-sell offers are next renewed.</summary>
    public DateTime nextRefreshHotTime => mShopData.mLastHotSellRefreshTime.AddHours(ConstData.kHotSellRefreshHours);

    /// <summary>Renews the offers that expired while the game was closed, and registers with the one-second clock.</summary>
    public void InitPlayerDataShopManager()
    {
        RefreshDueOffers();
        // Items that are missing from the tables cannot be sold.
        if (!ShopData.AreKnown(mShopData.DailyShopItems)) RefreshDailyShop();
        if (!ShopData.AreKnown(mShopData.HotSellItems)) RefreshHotSaleShop(1);
        TimerMgr.Inst.m_pClockTimer -= FlushClockUI;
        TimerMgr.Inst.m_pClockTimer += FlushClockUI;
    }

    /// <summary>Publishes the time left for the offers every second, and renews them when due.</summary>
    public void FlushClockUI()
    {
        RefreshDueOffers();
        var seconds = (nextRefreshHotTime - Time.Now).TotalSeconds;
        // Below 0 while new offers could not be drawn.
        if (seconds < 0) return;
        var message = MessageDataPool<DoubleMessageData>.Inst.Get();
        message.SetData(seconds);
        MessageCenter.Inst.PublishMessage(MessageType.RefreshGemShopTimePart, message);
    }

    /// <summary>Draws new daily offers. Returns false, and keeps the old ones, when that fails.</summary>
    public bool RefreshDailyShop()
    {
        if (!mShopData.DrawDaily()) return false;
        MessageCenter.Inst.PublishMessage(MessageType.RefreshDailyShop);
        Save(PlayerSaveDataEnum.ShopData);
        return true;
    }

    /// <summary>Draws new hot-sell offers. Returns false, and keeps the old ones, when that fails.</summary>
    /// <param name="kind">The reason: 0 expired, 1 video, 2 gems.</param>
    public bool RefreshHotSaleShop(int kind)
    {
        if (!mShopData.DrawHotSell()) return false;
        if (kind == 0) mShopData.BeginHotSellTime();
        else if (kind == 2) mShopData.mHasRefreshByGemTime++;
        MessageCenter.Inst.PublishMessage(MessageType.RefreshHotSellShop);
        Save(PlayerSaveDataEnum.ShopData);
        return true;
    }

    /// <summary>The gem price of a refresh: 5, 10, 20, then 40 until the offers expire.</summary>
    public int GetGemShopRefreshPrice() =>
        ConstData.kHotSellRefreshGemPriceOriginal << Math.Min(mShopData.mHasRefreshByGemTime, ConstData.kMaxRefreshByGemCostTimes);

    public DateTime GetLastRefreshDailyTime() => mShopData.mLastDailyRefreshTime;
    public DateTime GetLastRefreshHotTime() => mShopData.mLastHotSellRefreshTime;

    /// <summary>The offer at an index; an empty one when there is none.</summary>
    public ShopItemInfo GetDailyShopInfo(int index) => mShopData.DailyShopItems.ElementAtOrDefault(index);

    /// <inheritdoc cref="GetDailyShopInfo"/>
    public ShopItemInfo GetHotSellShopInfo(int index) => mShopData.HotSellItems.ElementAtOrDefault(index);

    public IReadOnlyList<ShopItemInfo> GetHotSellItemInfos() => mShopData.HotSellItems;

    /// <summary>Counts a purchase that has been paid.</summary>
    public void AfterBuyDailyShopInfo(int index) => CountPurchase(mShopData.DailyShopItems, index, MessageType.RefreshDailyShop);

    /// <inheritdoc cref="AfterBuyDailyShopInfo"/>
    public void AfterBuyHotSellInfo(int index) => CountPurchase(mShopData.HotSellItems, index, MessageType.RefreshHotSellShop);

    /// <summary>Whether today's free offer is still unclaimed.</summary>
    public bool GemShopHasFreeRedPoint() => mShopData.DailyShopItems is { Count: >= 3 } offers && offers[2].HasBoughtTime <= 0;

    void RefreshDueOffers()
    {
        if (mShopData.IsHotSellDue) RefreshHotSaleShop(0);
        if (mShopData.IsDailyDue) RefreshDailyShop();
    }

    void CountPurchase(List<ShopItemInfo> offers, int index, MessageType change)
    {
        if (ShopData.CountPurchase(offers, index)) MessageCenter.Inst.PublishMessage(change);
        Save(PlayerSaveDataEnum.ShopData);
    }
}
