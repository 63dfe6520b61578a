using Tarnmere.Game.Home;
using Tarnmere.Game.Home.FishShop;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Buys fish and decorations.</summary>
sealed class FishShop(Bot bot) : ISubject
{
    /// <summary>The entry that the bot has tapped; any other card is closed.</summary>
    int _chosen;

    public bool PlayAtHome() => Purchase.NextHere()?.Goods != null && (bot.Hand.Tap(HomeWnd.Current!.mFishShopBtn) || bot.Wait());

    public bool PlayWindow(BaseWindow window) => window switch
    {
        AquariumShopWnd shop => Purchase.NextHere()?.Goods is { } row && Choose(shop, row.ID),
        BuyFishOrDecWnd card => Purchase.NextHere()?.Goods?.ID == _chosen && Buy(card),
        _ => false,
    };

    bool Choose(AquariumShopWnd shop, int id)
    {
        var tab = Player.IsFish(id) ? shop.m_pFishTab : shop.m_pDecTab;
        if (!tab.IsOn) return bot.Hand.Tap(tab);
        _chosen = id;
        return bot.Hand.Tap(shop.All<AquariumShopItem>().Find(entry => entry.m_nOldId == id)?.mBtn, $"the shop's entry {id}") || bot.Hand.Browse(shop);
    }

    bool Buy(BuyFishOrDecWnd card)
    {
        if (!bot.Hand.Tap(card.m_pBtn_Buy)) return false;
        _chosen = 0;
        return true;
    }
}
