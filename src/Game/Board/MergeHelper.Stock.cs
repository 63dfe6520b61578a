using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Board;

// Counting the player's items on the board, in makers and in the bag.
public static partial class MergeHelper
{
    /// <summary>How many items of an id an order could take now. Bubbles and the ingredients of a working maker do not count.</summary>
    /// <param name="isWorking">A maker is making this item.</param>
    public static int SearchOrdersInMapAndBag(int id, out bool isWorking)
    {
        isWorking = false;
        var count = 0;
        foreach (var item in BoardAndBag())
        {
            if (item.mIsLock) continue;
            if (item.ID == id) count++;
            if (item is not MergeMakerData maker) continue;
            isWorking |= IsMaking(maker, id);
            count += CountInside(maker, id);
        }
        return count;
    }

    /// <summary>Whether the player holds the item on the board, in the bag or in a maker.</summary>
    /// <param name="includeMaking">What a maker is still making counts too.</param>
    public static bool CheckInMap(int id, bool includeMaking) => CheckInMap(id, 1, includeMaking);

    /// <summary>Whether the player holds so many of them.</summary>
    /// <inheritdoc cref="CheckInMap(int, bool)"/>
    public static bool CheckInMap(int id, int count, bool includeMaking, bool includeBag = true)
    {
        // Hot: the idle hints ask it.
        if (MapManager.Inst is { mItemsInited: true } board)
        {
            foreach (var item in board.mMergeItems)
                if (HasAllWith(item.MData)) return true;
        }
        else if (HasAllIn(Player.GetMergeDatas())) return true;
        return includeBag && HasAllIn(Player.GetMergeBagDatas());

        bool HasAllIn(IReadOnlyList<MergeData> items)
        {
            for (var i = 0; i < items.Count; i++)
                if (HasAllWith(items[i])) return true;
            return false;
        }

        bool HasAllWith(MergeData? item)
        {
            if (item is not { mIsLock: false }) return false;
            if (item.ID == id) count--;
            if (item is MergeMakerData maker) count -= maker.CountInKitchen(id, includeMaking);
            return count <= 0;
        }
    }

    /// <summary>
    /// Whether the board holds fewer of an ingredient than a recipe takes: some take the same one twice. Customers take things from the bag, but
    /// makers do not.
    /// </summary>
    public static bool LacksRaw(int[] raws, int id, bool includeMaking) => !CheckInMap(id, CountOf(id, raws), includeMaking, includeBag: false);

    internal static int CountOf(int id, int[]? raws)
    {
        var count = 0;
        foreach (var raw in raws ?? [])
            if (raw == id) count++;
        return count;
    }

    /// <summary>Whether the item waits finished in a maker on the board.</summary>
    public static bool CheckHasProductionInMap(int id) => BoardData().Any(item => item is MergeMakerData maker && maker.mProduction?.ID == id);

    /// <summary>Whether a maker on the board is making the item.</summary>
    public static bool CheckHasWorkingInMap(int id) => BoardData().Any(item => item is MergeMakerData maker && IsMaking(maker, id));

    /// <summary>How many of an ingredient lie in makers that have not begun.</summary>
    static int CountInKitchens(int id) => BoardData().Sum(item => item.GetDataKitchens()?.Count(raw => raw.ID == id) ?? 0);

    static bool IsMaking(MergeMakerData maker, int id) => maker.mIsWorking && maker.MCurRecipe?.ProductionId == id;

    static int CountInside(MergeMakerData maker, int id) => (maker.GetDataKitchens()?.Count(raw => raw.ID == id) ?? 0) + (maker.mProduction?.ID == id ? 1 : 0);

    static IEnumerable<MergeData> BoardAndBag() => BoardData().Concat(Player.GetMergeBagDatas());

    /// <summary>The items of the main board; outside the merge scene as they were last saved.</summary>
    static IEnumerable<MergeData> BoardData() =>
        MapManager.Inst is { mItemsInited: true } board ? board.mMergeItems.Select(static item => item.MData).OfType<MergeData>() : Player.GetMergeDatas();
}
