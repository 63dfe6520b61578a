namespace Tarnmere.Game.Shop.Gems;

/// <summary>One of the six offers that change every eight hours.</summary>
public sealed class GemShopHotSellItem : GemShopItem
{
    protected override int GemCost => mShopInfo.Price;

    protected override void CountTake() => Player.AfterBuyHotSellInfo(mIndex);
}
