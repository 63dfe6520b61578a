namespace Tarnmere.Game.Data.Offers;

/// <summary>The save section of the shop.</summary>
[Serializable]
public sealed partial class ShopData
{
    public List<ShopItemInfo> DailyShopItems = [];
    public List<ShopItemInfo> HotSellItems = [];
    public DateTime mLastDailyRefreshTime;
    public DateTime mLastHotSellRefreshTime;
    public int mHasRefreshByGemTime;
}
