using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Offers;

// The shop's offers: three daily ones, and six hot-sell ones that are renewed at 0:00, 8:00 and 16:00.
public sealed partial class ShopData
{
    const int DailyCount = 3;
    const int HotSellCount = 6;

    public bool IsDailyDue => !Days.IsToday(mLastDailyRefreshTime);

    /// <summary>Also when the last renewal lies ahead: the clock was set back.</summary>
    public bool IsHotSellDue => (Time.Now - mLastHotSellRefreshTime).TotalHours is < 0 or >= ConstData.kHotSellRefreshHours;

    /// <summary>Draws new daily offers. Returns false, with nothing changed, when a drawn item is missing from the tables.</summary>
    public bool DrawDaily()
    {
        var items = new List<ItemInfoTableData>(DailyCount);
        for (var slot = 1; slot <= DailyCount; slot++)
        {
            if (GlobalFunc.GetDailyShopItem(slot) is not { } item) return false;
            items.Add(item);
        }
        DailyShopItems = items.ConvertAll(static i => Offer(i, 1));
        mLastDailyRefreshTime = Time.Today;
        return true;
    }

    /// <summary>Draws new hot-sell offers. Returns false, with nothing changed, when a drawn item is missing from the tables.</summary>
    public bool DrawHotSell()
    {
        var items = new List<ItemInfoTableData>(HotSellCount);
        for (var slot = 0; slot < HotSellCount; slot++)
        {
            if (GlobalFunc.GetHotSaleItem(slot, items) is not { } item) return false;
            items.Add(item);
        }
        HotSellItems = items.ConvertAll(static i => Offer(i, ConstData.kHotSellCanBuyTimes));
        return true;
    }

    /// <summary>Records the renewal for the current third of the day and resets the refresh price.</summary>
    public void BeginHotSellTime()
    {
        mLastHotSellRefreshTime = StartOfThird();
        mHasRefreshByGemTime = 0;
    }

    public static bool AreKnown(List<ShopItemInfo> offers) => offers.TrueForAll(static o => TableManager.Inst.GetItemInfoByID(o.ID) != null);

    /// <summary>Counts one purchase. False when there is no such offer.</summary>
    public static bool CountPurchase(List<ShopItemInfo> offers, int index)
    {
        if (index < 0 || index >= offers.Count) return false;
        offers[index] = offers[index] with { HasBoughtTime = offers[index].HasBoughtTime + 1 };
        return true;
    }

    static DateTime StartOfThird()
    {
        var midnight = Time.Midnight(0);
        return midnight.AddHours((Time.Now - midnight).Hours / ConstData.kHotSellRefreshHours * ConstData.kHotSellRefreshHours);
    }

    static ShopItemInfo Offer(ItemInfoTableData item, int canBuy) =>
        new() { ID = item.ID, PicName = item.IconName, AllCanBought = canBuy, Price = item.BuyPrice };
}
