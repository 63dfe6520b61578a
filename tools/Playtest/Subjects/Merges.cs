using Tarnmere.Game.Board;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Thaws and merges with whatever no order needs as it is.</summary>
sealed class Merges(Bot bot) : ISubject
{
    public bool PlayOnBoard()
    {
        var plan = bot.Plan;
        var frozen = BoardPlan.Board.GetSlots().OfType<SlotItem>().Where(static cell => cell.IsFreezeState()).ToList();
        foreach (var equals in plan.Items.Where(static item => item.MData!.CanMerge()).GroupBy(static item => item.MData!.ID))
        {
            var (item, spare) = (equals.Last(), plan.Spare(equals.Key));
            if (spare >= 1 && frozen.Find(cell => cell.GetFreezeId() == equals.Key) is { } ice) return bot.DragItem(item, ice.Node, $"to thaw {ice.SlotPos}");
            if (spare >= 2 && equals.First() != item && IsWorthMerging(item.MData!)) return bot.DragItem(item, equals.First().Node, "to merge it");
        }
        return false;
    }

    /// <summary>Products are ordered by their recipes, so they merge only to make room.</summary>
    public static bool IsWorthMerging(MergeData data) => Tables.GetRecipe(data.ID) == null || BoardPlan.FreeCells == 0;
}
