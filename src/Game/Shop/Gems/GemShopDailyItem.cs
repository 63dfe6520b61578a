using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.GiftPacks;
using Tarnmere.Game.Data.Offers;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.SignIn;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Progress;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.Progress.Rewards;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Buttons;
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
