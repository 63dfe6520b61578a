namespace Tarnmere.Game.Orders;

// Taking ordered items from the board, the makers and the bag.
public static partial class MergeHelper
{
    const float CollectFlightTime = 0.7f;

    /// <summary>Sends all units of an order on their way to its view.</summary>
    public static void CollectItem(OrderBaseTpl tpl)
    {
        for (var i = 0; i < tpl.mTotalNum; i++) tpl.Node.After(CollectFlightTime, tpl.HasCollect);
    }
}
