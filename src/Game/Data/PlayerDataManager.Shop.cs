using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Offers;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    /// <summary>When the offers beside those of the day change by themselves.</summary>
    public DateTime nextRefreshHotTime => mShopData.mLastHotSellRefreshTime.AddHours(ConstData.kHotSellRefreshHours);

    /// <summary>Changes the offers that fell due while the game was closed, and lets the clock change them from now on.</summary>
    public void InitPlayerDataShopManager()
    {
        RefreshDueOffers();
        // What no table knows any more cannot be sold.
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

    /// <summary>Draws the offers of the day. False when that is not possible; the old ones then stay.</summary>
    public bool RefreshDailyShop()
    {
        if (!mShopData.DrawDaily()) return false;
        MessageCenter.Inst.PublishMessage(MessageType.RefreshDailyShop);
        Save(PlayerSaveDataEnum.ShopData);
        return true;
    }

    /// <summary>Draws the six other offers, likewise.</summary>
    /// <param name="kind">0: their time was over, 1: the player watched a video, 2: the player paid gems.</param>
    public bool RefreshHotSaleShop(int kind)
    {
        if (!mShopData.DrawHotSell()) return false;
        if (kind == 0) mShopData.BeginHotSellTime();
        else if (kind == 2) mShopData.mHasRefreshByGemTime++;
        MessageCenter.Inst.PublishMessage(MessageType.RefreshHotSellShop);
        Save(PlayerSaveDataEnum.ShopData);
        return true;
    }

    /// <summary>Gems for new offers: 5, 10, 20, then always 40 until they change by themselves.</summary>
    public int GetGemShopRefreshPrice() =>
        ConstData.kHotSellRefreshGemPriceOriginal << Math.Min(mShopData.mHasRefreshByGemTime, ConstData.kMaxRefreshByGemCostTimes);

    public DateTime GetLastRefreshDailyTime() => mShopData.mLastDailyRefreshTime;
    public DateTime GetLastRefreshHotTime() => mShopData.mLastHotSellRefreshTime;

    /// <summary>An offer of the day; an empty one where there is none.</summary>
    public ShopItemInfo GetDailyShopInfo(int index) => mShopData.DailyShopItems.ElementAtOrDefault(index);

    /// <inheritdoc cref="GetDailyShopInfo"/>
    public ShopItemInfo GetHotSellShopInfo(int index) => mShopData.HotSellItems.ElementAtOrDefault(index);

    public IReadOnlyList<ShopItemInfo> GetHotSellItemInfos() => mShopData.HotSellItems;

    /// <summary>Counts a purchase that has been paid.</summary>
    public void AfterBuyDailyShopInfo(int index) => CountPurchase(mShopData.DailyShopItems, index, MessageType.RefreshDailyShop);

    /// <inheritdoc cref="AfterBuyDailyShopInfo"/>
    public void AfterBuyHotSellInfo(int index) => CountPurchase(mShopData.HotSellItems, index, MessageType.RefreshHotSellShop);

    /// <summary>Whether the free offer of the day still waits.</summary>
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
