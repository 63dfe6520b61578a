using Tarnmere.Game.Board;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Core;

public static partial class GlobalFunc
{
    /// <summary>Draws one of the day's three offers.</summary>
    /// <param name="slot">1 to 3.</param>
    public static ItemInfoTableData? GetDailyShopItem(int slot) => TableManager.Inst.GetItemInfoByID(slot switch
    {
        1 => Chance.Pick(ConstData.ShopDaily_ID1),
        2 => Chance.Pick(ConstData.ShopDaily_ID2),
        3 => Chance.Pick(ConstData.ShopDaily_ID3),
        _ => 0,
    });

    /// <summary>Draws one of the six offers that change during the day: three that help with orders, a generator, a maker and a gift.</summary>
    /// <param name="slot">0 to 5.</param>
    /// <param name="chosen">The offers drawn for the slots before.</param>
    public static ItemInfoTableData? GetHotSaleItem(int slot, List<ItemInfoTableData> chosen) => TableManager.Inst.GetItemInfoByID(slot switch
    {
        >= 0 and <= 2 => GetWantedItem(chosen),
        3 => PlayerDataManager.Inst.GetRandomGenInUnLock(),
        4 => PlayerDataManager.Inst.GetRandomMakerInUnLock(),
        5 => Chance.Pick(ConstData.kGemShopGiftPool),
        _ => 0,
    });

    /// <summary>Draws one of the items that always sell, but none twice.</summary>
    public static int GetGemShopDefaultItem(List<ItemInfoTableData> chosen) =>
        Chance.Pick([.. ConstData.kDefaultHotSellNormalItem.Where(id => !Holds(chosen, id))]);

    static int GetWantedItem(List<ItemInfoTableData> chosen)
    {
        var id = MergeHelper.GetRandomInTask();
        return id <= 0 || Holds(chosen, id) ? GetGemShopDefaultItem(chosen) : id;
    }

    static bool Holds(List<ItemInfoTableData> items, int id) => items.Exists(i => i.ID == id);
}
