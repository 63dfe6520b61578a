using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Home;
using Tarnmere.Game.Home.FishShop;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Spends gold on fish and decorations until the shown aquarium is complete.</summary>
sealed class FishShop(Bot bot) : ISubject
{
    /// <summary>The entry that the bot has tapped; any other card is closed.</summary>
    int _chosen;

    /// <summary>The direction in which the list is searched: down, and up again from its end.</summary>
    int _direction = -1;

    public bool PlayAtHome() => Choose() != null && (bot.Hand.Tap(HomeWnd.Current!.mFishShopBtn) || bot.Wait());

    public bool PlayWindow(BaseWindow window) => window switch
    {
        AquariumShopWnd shop => Choose() is { } row && Find(shop, row.ID),
        BuyFishOrDecWnd card => Choose()?.ID == _chosen && Buy(card),
        _ => false,
    };

    /// <summary>What is in stock, else the dearest thing that the player can afford; something new before a second one.</summary>
    static FishDataTableData? Choose()
    {
        if (Player.GetCurrentShowAquariumData() is not { IsComplete: false } tank) return null;
        if (Player.GetInventoryDic().FirstOrDefault(static entry => entry.Value > 0).Key is > 0 and var stored) return Tables.GetFishData(stored);
        return OnSale().Where(static row => row.Lv <= Level && row.Coin <= Gold)
            .MaxBy(row => (!tank.m_pFishDic.ContainsKey(row.ID) && tank.m_pDecDic.Values.All(placed => placed.m_nId != row.ID), row.Coin));
    }

    static IEnumerable<FishDataTableData> OnSale() =>
        from shelf in (ShopShelf[])[new(isFish: true), new(isFish: false)]
        from place in Enumerable.Range(0, shelf.Rows * 3)
        select Tables.GetFishData(shelf.IdAt(place / 3, place % 3)) into row
        where row != null
        select row;

    bool Find(AquariumShopWnd shop, int id)
    {
        var tab = Player.IsFish(id) ? shop.m_pFishTab : shop.m_pDecTab;
        if (!tab.IsOn) return bot.Hand.Tap(tab);
        _chosen = id;
        if (bot.Hand.Tap(shop.All<AquariumShopItem>().Find(entry => entry.m_nOldId == id)?.mBtn, $"the shop's entry {id}")) return true;
        var list = shop.Node.GetBelow<ScrollView>()!;
        var before = list.Offset;
        if (bot.Hand.Scroll(list, 6 * _direction) && Vector2.Distance(before, list.Offset) < 1) _direction = -_direction;
        return true;
    }

    bool Buy(BuyFishOrDecWnd card)
    {
        if (!bot.Hand.Tap(card.m_pBtn_Buy)) return false;
        _chosen = 0;
        return true;
    }
}
