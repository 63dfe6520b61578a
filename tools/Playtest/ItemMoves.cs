using Tarnmere.Game.Board;

namespace Tarnmere.Playtest;

/// <summary>Moves with the items of any board. Each returns true, since waiting for an item that is in motion is a move too.</summary>
static class ItemMoves
{
    /// <summary>Selects an item, or uses it if it is selected.</summary>
    public static bool TapItem(this Bot bot, MergeItemBase item, string why) =>
        !item.IsAniming && bot.Hand.Tap(item, $"{Name(item)} {why}") || Uncover(bot, item.Node);

    /// <param name="target">Another item, a cell or the bag button.</param>
    public static bool DragItem(this Bot bot, MergeItemBase item, Node target, string why) =>
        bot.Hand.Drag(item.Node, target, $"{Name(item)} {why}") || Uncover(bot, bot.Hand.Reach(item.Node) == null ? item.Node : target);

    static string Name(MergeItemBase item) => $"{item.MData?.ID} at {item.MData?.GetSlotPos()}";

    /// <summary>The panel over a waiting item covers its neighbours until a press lands elsewhere.</summary>
    static bool Uncover(Bot bot, Node node)
    {
        if (bot.Hand.TopAt(node.ToWorld(node.Rect.Center))?.GetAbove<Game.Board.Tip.BubbleTipUI>() == null) return bot.Wait();
        bot.Hand.TapAt(new Vector2(0, 1 - Host.Current.Canvas.Size.Y / 2), "beside the board");
        return true;
    }
}
