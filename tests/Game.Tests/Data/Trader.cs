using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Tests.Data;

/// <summary>Buys and sells at one price. What it has in gold and goods never changes, unless a save tears them apart.</summary>
static class Trader
{
    public const int Begin = 1000;
    const int Price = 7, Fish = 1001;

    static PlayerDataManager Player => PlayerDataManager.Inst;

    public static int Wealth => Player.GetPlayerMoneyCount(AttrType.gold) + Price * (Player.GetMergeCards().Count + Player.GetInventoryNum(Fish));

    /// <summary>Trades so far; they are counted in a section that the trade itself may not have touched.</summary>
    public static int Trades => Player.mShopData.mHasRefreshByGemTime;

    public static void Trade(RandomSource random)
    {
        Player.mShopData.mHasRefreshByGemTime++;
        var gold = -Price;
        if (Player.GetMergeCards() is { Count: > 20 } cards)
        {
            cards.Pop();
            gold = Price;
        }
        else if (random.Range(0, 2) == 0) Player.AddProp(Fish, refresh: false);
        else Player.mAquariumData.m_pInventoryDic[Fish] = Player.GetInventoryNum(Fish) + 1;
        Player.AddMoney(gold, AttrType.gold, RefreshUI: false);
        // Whichever section is asked for, the others go with it.
        Player.Save((PlayerSaveDataEnum)random.Range(0, 9));
    }
}
