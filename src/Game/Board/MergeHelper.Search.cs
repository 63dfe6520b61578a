using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Board;

// Finding item views on the main board. Bubbles are never found. Lists come from the pool, and the caller releases them.
public static partial class MergeHelper
{
    public static MergeItem? SearchItemMap(int id) => UnlockedItems().FirstOrDefault(item => item.MData!.ID == id);

    public static List<MergeItem> SearchItemsMap(int id) => ListItems(data => data.ID == id);

    /// <summary>The first maker from which such an item can be taken: a finished product, or an ingredient that is not being used.</summary>
    public static MergeItem? SearchMakerItemInKitchen(int id) =>
        UnlockedItems().FirstOrDefault(item => item.MData is MergeMakerData maker && CountInside(maker, id) > 0);

    public static List<MergeItem> GetInHardCDGeneratersInMap() => ListItems(static data => data.IsInHardCD());

    public static List<MergeItem> GetWorkingMakerInMap() => ListItems(static data => data is MergeMakerData { mIsWorking: true });

    public static bool IsBoardFull() => MapManager.Inst?.IsBoardFull() == true;

    static IEnumerable<MergeItem> UnlockedItems() =>
        (MapManager.Inst?.mMergeItems ?? []).OfType<MergeItem>().Where(static item => item.MData is { mIsLock: false });

    static List<MergeItem> ListItems(Predicate<MergeData> fits)
    {
        var items = ListPool<MergeItem>.Inst.Get();
        items.AddRange(UnlockedItems().Where(item => fits(item.MData!)));
        return items;
    }
}
