using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Orders;

/// <summary>The strip that stands in the customer line in place of a round while a bingo card runs.</summary>
public interface IBingoCustomer
{
    void Init();

    /// <summary>The order mark that the card gives an item.</summary>
    int CheckItemInBingoOrder(int id, int startWorkingId);

    /// <summary>The items of the open cells. The list comes from the pool, and the caller gives it back.</summary>
    List<NormalItemTableData> GetAllUnCompleteOrders(bool includeMaking);

    /// <summary>The item of one of its orders has been delivered.</summary>
    void FlushAfterCollect(OrderBaseTpl order);
}
