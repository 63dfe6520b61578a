using Tarnmere.Game.Board;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Orders;

namespace Tarnmere.Game.Guide;

/// <summary>Finds the moves on the main board that the idle hints suggest.</summary>
static class HintSearch
{
    static TableManager Tables => TableManager.Inst;

    public static int LevelOf(MergeItemBase item) => item.MData?.mBaseTableData?.MergeLevel ?? 0;

    /// <summary>The best idle maker for which the missing ingredients of an ordered dish lie on the board, and those ingredients.</summary>
    public static (MergeItemBase Maker, List<MergeItemBase> Ingredients)? MakerToFeed(MapManager board, List<NormalItemTableData> orders)
    {
        var recipes = orders.Select(static row => Tables.GetRecipe(row.ID)).OfType<RecipeTableData>().ToList();
        var makers = board.mMergeItems.FindAll(static item => item.MData is MergeMakerData { mIsLock: false } maker && maker.IsWorkable());
        foreach (var maker in makers.Select(static item => (MergeMakerData)item.MData!))
        {
            var inHand = maker.mIsWorking ? maker.MCurRecipe?.ProductionId : maker.mProduction?.ID;
            recipes.RemoveAll(recipe => recipe.ProductionId == inHand);
        }
        foreach (var item in makers.OrderByDescending(LevelOf))
            foreach (var recipe in recipes)
                if (IngredientsToDrop(board, (MergeMakerData)item.MData!, recipe) is { Count: > 0 } ingredients) return (item, ingredients);
        return null;
    }

    /// <summary>The id of the highest item that can be merged to some purpose; -1 for none.</summary>
    /// <param name="hasOrder">Only merges towards an order count. Otherwise, failing those, any merge that takes nothing from an order.</param>
    public static int TryToGetTipsID(MapManager board, CustomerHandler line, bool hasOrder)
    {
        var (seen, pairs) = (new HashSet<int>(), new List<int>());
        foreach (var id in board.mMergeItems.Where(CanMerge).Select(static item => item.MData!.ID))
            if (!seen.Add(id) && !pairs.Contains(id)) pairs.Add(id);
        foreach (var id in Cells(board).Select(static cell => cell.GetFreezeId()))
            if (seen.Contains(id) && !pairs.Contains(id)) pairs.Add(id);

        var wanted = MergeHelper.GetTaskRawDic();
        var rows = pairs.Select(Tables.GetBaseTableDataByID).OfType<BaseMergeTableData>().ToList();
        var candidates = Enumerable.Reverse(rows).Where(row => row.MergeLevel < wanted.GetValueOrDefault(row.MergeType)).ToList();
        if (candidates.Count == 0 && !hasOrder) candidates = rows.FindAll(row => line.CheckItemInOrder(row.ID, -1) == 0);
        return candidates.MaxBy(static row => row.MergeLevel)?.ID ?? -1;
    }

    /// <summary>A frozen cell and an item, or else two items, with this id.</summary>
    public static (AssembleItem?, AssembleItem?) PairOf(MapManager board, int id)
    {
        if (id <= 0) return default;
        var items = board.mMergeItems.FindAll(item => CanMerge(item) && item.MData!.ID == id);
        var frozen = Cells(board).Where(cell => cell.GetFreezeId() == id).MaxBy(static cell => cell.SlotPos.X);
        return frozen != null ? (frozen, items.FirstOrDefault()) : (items.FirstOrDefault(), items.ElementAtOrDefault(1));
    }

    public static bool IsPair(AssembleItem? first, AssembleItem? second) => second is MergeItemBase { MData: { } data }
        && data.ID == (first is SlotItem cell ? cell.GetFreezeId() : (first as MergeItemBase)?.MData?.ID);

    /// <summary>The chains of the ordered items and of those of their ingredients that the player does not have.</summary>
    public static HashSet<int> WantedChains(List<NormalItemTableData> orders)
    {
        var missing = orders.SelectMany(static row => Tables.GetRecipe(row.ID)?.RawProps ?? [])
            .Where(static id => !MergeHelper.CheckInMap(id, includeMaking: true))
            .Select(Tables.GetBaseTableDataByID).OfType<BaseMergeTableData>();
        return [.. orders.Concat(missing).Select(static row => row.MergeType)];
    }

    static IEnumerable<SlotItem> Cells(MapManager board) => board.GetSlots().OfType<SlotItem>();

    static bool CanMerge(MergeItemBase item) => item.MData is { mIsLock: false, mIsHighestLevel: false, IsSpecial: false } data && !data.HasSthInKichen();

    /// <summary>Null when the maker cannot make the recipe from what is in it and on the board.</summary>
    static List<MergeItemBase>? IngredientsToDrop(MapManager board, MergeMakerData maker, RecipeTableData recipe)
    {
        if (!maker.CanPutIn() || recipe.MakeMachineType != maker.mBaseTableData?.MergeType) return null;
        List<int> missing = [.. recipe.RawProps ?? []];
        foreach (var inside in maker.GetMergesInKitchen() ?? [])
            if (!missing.Remove(inside.ID)) return null;
        List<MergeItemBase> found = [];
        foreach (var id in missing)
        {
            if (board.mMergeItems.Find(item => !item.IsLocking && item.MData?.ID == id && !found.Contains(item)) is not { } ingredient) return null;
            found.Add(ingredient);
        }
        return found;
    }
}
