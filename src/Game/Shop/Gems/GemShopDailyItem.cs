using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Shop.Gems;

/// <summary>An offer of the day: the first is reduced, the second costs a video, the third nothing.</summary>
public sealed class GemShopDailyItem : GemShopItem
{
    protected override int GemCost => mIndex == 0 ? (int)(ConstData.DailySaleDiscount * mShopInfo.Price) : 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        (mBuyBtn as VideoButton)?.Offer(() => BuySuccess(AnalyticsEventName.RV_BuyInShop), () => CanBuy);
    }

    protected override void OnClickBuy()
    {
        if (mBuyBtn is not VideoButton) base.OnClickBuy();
    }

    protected override void CountTake() => Player.AfterBuyDailyShopInfo(mIndex);
}
