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

/// <summary>One of the six offers that change every eight hours.</summary>
public sealed class GemShopHotSellItem : GemShopItem
{
    protected override int GemCost => mShopInfo.Price;

    protected override void CountTake() => Player.AfterBuyHotSellInfo(mIndex);
}
