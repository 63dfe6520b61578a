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

/// <summary>The tile of one offer in the gem shop.</summary>
public abstract class GemShopItem : Component
{
    Button mInfoBtn = null!;
    MergeImage mIcon = null!;
    Group mIconGroup = null!;
    Label mLeftTxt = null!;
    Node mSoldOutGo = null!;

    protected Button mBuyBtn = null!;

    /// <summary>Null on a tile that costs no gems.</summary>
    protected Label? mCostTxt;

    protected ShopItemInfo mShopInfo;
    protected int mIndex;

    protected static PlayerDataManager Player => PlayerDataManager.Inst;

    protected abstract int GemCost { get; }

    protected bool CanBuy => !IsSoldOut && Node.GetAbove<GemShopWnd>()!.CanTrade;

    bool IsSoldOut => mShopInfo.HasBoughtTime >= mShopInfo.AllCanBought;

    public void SetData(ShopItemInfo info, int index)
    {
        (mShopInfo, mIndex) = (info, index);
        FlushUI();
    }

    protected override void OnCreate()
    {
        Own(mInfoBtn.Clicked.Listen(OnClickInfo));
        Own(mBuyBtn.Clicked.Listen(OnClickBuy));
    }

    protected virtual void OnClickBuy()
    {
        if (CanBuy && Player.TryCostGem(GemCost)) BuySuccess(AnalyticsEventName.CostGem_BuyInShop);
    }

    /// <summary>Counts the take in the saved list, which saves the payment and the card with it.</summary>
    protected abstract void CountTake();

    protected void BuySuccess(string analyticsEvent)
    {
        var id = mShopInfo.ID;
        var kind = this is GemShopDailyItem ? BuyInGemShopWnd.Daily : BuyInGemShopWnd.HotSell;
        CountTake();
        Player.AddProp(id, refresh: false);
        if (CustomerHandler.HasSingle) CustomerHandler.Inst.FlushMergeCardsUI(true, -1, 0, false);
        BuyInGemShopWnd.Open(id, kind, null);
        AnalyticsManager.LogEventWithPara(analyticsEvent, AnalyticsEventName.MergeID, $"{id}");
    }

    void FlushUI()
    {
        Utils.SetSprite(mIcon, mShopInfo.ID);
        mIconGroup.Opacity = IsSoldOut ? 0.4f : 1;
        mLeftTxt.Text = $"{mShopInfo.AllCanBought - mShopInfo.HasBoughtTime}/{mShopInfo.AllCanBought}";
        mBuyBtn.Node.Active = !IsSoldOut;
        mSoldOutGo.Active = IsSoldOut;
        mCostTxt?.SetNumber(GemCost);
    }

    void OnClickInfo() => UIManager.Inst.TryOpenWnd(WindowType.MergeInfoWnd, UIManager.Inst.MiddleLayer, mShopInfo.ID);
}
