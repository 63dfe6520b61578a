namespace Tarnmere.Game.Orders;

/// <summary>Rules of orders and of the items that they ask for.</summary>
public static partial class MergeHelper
{
    /// <summary>An item that helps with an order, or -1 when nobody asks for anything. Until customers come, that is always so.</summary>
    public static int GetRandomInTask() => -1;
}
