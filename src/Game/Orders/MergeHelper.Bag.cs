using Tarnmere.Game.Board;

namespace Tarnmere.Game.Orders;

// Dragging items between the board and the bag.
public static partial class MergeHelper
{
    /// <summary>Whether a dragged item is over the bag button.</summary>
    public static bool CheckOverBag(Vector2 position, int dir) => false;

    /// <summary>Stores an item that was dropped on the bag button.</summary>
    public static bool TryPushInBag(MergeItem? mergeItem) => false;
}
