using Tarnmere.Game.Board.Sections;

namespace Tarnmere.Game.Core.Pools;

/// <summary>The pools of views that only the board and its side boards need: leaving the board empties them all at once.</summary>
static class MergePools
{
    static readonly HashSet<string> Views =
    [
        "MinerMoneyAnimTpl", "MergeItem", "MergeDigItem", "AliceItem", "DigSlotItem", "CinderellaItem", "CustomerRewardTpl", "BagItem", "OrderTpl",
        "CustomerTplOnTime", "CustomerTpl", "LandingSpine", "ShiningSpine", "ColumnInProductions", "ColumnInLine", "ColumnInSource", "BingoOrderTpl",
        "BingoTpl", "MergeItemInMaker", "BombAnimTpl", "MagicAnimTpl", "AliceAnimTpl", "MonoPolyDiceAnimTpl", "SpatulaAnimTpl", "OrderTipTpl",
        "TrailPartical", "FossilAnimTpl",
    ];

    static readonly Holder<Dictionary<Type, Action>> Filled = new(static () => []);

    /// <summary>A pool has been made. Sections all belong to the board, of the views only some do.</summary>
    public static void Add(Type view, Action clear)
    {
        if (Views.Contains(view.Name) || view.IsSubclassOf(typeof(UISection))) Filled.Value[view] = clear;
    }

    public static void Clear()
    {
        // A pool that is cleared is made anew at its next use, and comes back then.
        var pools = Filled.Value.Values.ToArray();
        Filled.Forget();
        foreach (var clear in pools) clear();
    }
}
