using Tarnmere.Game.Board;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Playtest;

/// <summary>Shares out what the player owns among the open orders, the cheapest first, and lists what they still lack.</summary>
sealed class BoardPlan
{
    readonly Dictionary<int, int> _owned = [], _kept = [];
    readonly Dictionary<int, int> _unclaimed;

    public BoardPlan(bool withBingo)
    {
        Items = [.. Board.mMergeItems.OfType<MergeItem>().Where(static item => item is { MData.mIsLock: false, IsBusy: false })];
        foreach (var data in Items.Select(static item => item.MData!).Concat(Player.GetMergeBagDatas())) Count(data);
        _unclaimed = new(_owned);
        var orders = Player.GetCurrentTaskData().Select(static task => MergeHelper.OrdersOf(task).ToArray());
        if (withBingo && Player.InBingoGame)
            orders = orders.Concat(
                Player.mBingoData.Cells.Where(static c => !c.HasFinish).Select(static c => new Game.Core.SerializeVector2[] { new(c.ID, 1) }));
        foreach (var order in orders.OrderBy(order => Claim(order, new Claims(new(_owned), [], [], []))).ToList())
            Claim(order, new Claims(_unclaimed, _kept, MissingChains, ReadyRecipes));
    }

    public static MapManager Board => MapManager.Inst!;
    public static int FreeCells => Board.GetAllUsefulSlots().Count;

    /// <summary>What lies on the board, without bubbles and items that are leaving.</summary>
    public List<MergeItem> Items { get; }

    /// <summary>The chains of which more has to be generated, the most urgent first.</summary>
    public List<int> MissingChains { get; } = [];

    /// <summary>Recipes that an order needs and whose ingredients the player has.</summary>
    public List<RecipeTableData> ReadyRecipes { get; } = [];

    /// <summary>How many of an item no order needs as they are. They may still be meant to merge into what one needs.</summary>
    public int Spare(int id) => _owned.GetValueOrDefault(id) - _kept.GetValueOrDefault(id);

    /// <summary>Whether an order counts on every one of these, as it is or merged.</summary>
    public bool IsClaimed(int id) => _unclaimed.GetValueOrDefault(id) == 0;

    /// <summary>Roughly the energy that an item has cost.</summary>
    public static int Worth(int id) => Tables.GetRecipe(id)?.RawProps?.Sum(Worth) ?? 1 << (Tables.GetBaseTableDataByID(id)!.MergeLevel - 1);

    void Count(MergeData data)
    {
        Add(_owned, data.ID, 1);
        if (data is not MergeMakerData maker) return;
        if (maker.mProduction != null) Add(_owned, maker.mProduction.ID, 1);
        else if (maker is { mIsWorking: true, MCurRecipe: { } recipe }) Add(_owned, recipe.ProductionId, 1);
        else foreach (var ingredient in maker.mDatasInKitch ?? []) Add(_owned, ingredient.ID, 1);
    }

    static void Add(Dictionary<int, int> counts, int id, int count) => counts[id] = counts.GetValueOrDefault(id) + count;

    /// <summary>Returns how many first-level items the order still lacks.</summary>
    static int Claim(Game.Core.SerializeVector2[] order, Claims claims)
    {
        var lacking = 0;
        Dictionary<int, int> byChain = [];
        foreach (var (id, count) in order)
            for (var i = 0; i < count; i++) claims.Ask(id, byChain);
        foreach (var (chain, units) in byChain.OrderByDescending(static entry => entry.Value))
        {
            lacking += units;
            claims.MissingChains.Add(chain);
        }
        return lacking;
    }

    sealed record Claims(Dictionary<int, int> Stock, Dictionary<int, int> Kept, List<int> MissingChains, List<RecipeTableData> ReadyRecipes)
    {
        /// <summary>Claims one item, or what it takes to get it. Returns whether the item itself is there.</summary>
        public bool Ask(int id, Dictionary<int, int> lacking)
        {
            if (Take(id, 1) == 1)
            {
                Add(Kept, id, 1);
                return true;
            }
            if (Tables.GetRecipe(id) is not { } recipe) AskLowerLevels(Tables.GetBaseTableDataByID(id)!, lacking);
            else if (recipe.RawProps!.Count(ingredient => !Ask(ingredient, lacking)) == 0) ReadyRecipes.Add(recipe);
            return false;
        }

        void AskLowerLevels(BaseMergeTableData row, Dictionary<int, int> lacking)
        {
            var needed = 1;
            for (var level = row.MergeLevel - 1; level >= 1 && needed > 0; level--)
            {
                needed *= 2;
                if (Tables.GetNormalItemByMergeTypeAndLevel(row.MergeType, level) is { } lower) needed -= Take(lower.ID, needed);
            }
            if (needed > 0) Add(lacking, row.MergeType, needed);
        }

        int Take(int id, int wanted)
        {
            var taken = Math.Min(wanted, Stock.GetValueOrDefault(id));
            Add(Stock, id, -taken);
            return taken;
        }
    }
}
