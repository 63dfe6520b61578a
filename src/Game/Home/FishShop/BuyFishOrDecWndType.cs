namespace Tarnmere.Game.Home.FishShop;

/// <summary>What the card of a fish or decoration is opened for.</summary>
public enum BuyFishOrDecWndType
{
    Buy = 0,
    Sell = 1,

    /// <summary>Move it from the aquarium into stock.</summary>
    Save = 2,

    /// <summary>Only look at it.</summary>
    Show = 3,
}
