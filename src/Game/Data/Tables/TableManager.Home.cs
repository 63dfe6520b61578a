namespace Tarnmere.Game.Data.Tables;

public sealed partial class TableManager
{
    /// <summary>The collection book: groups by page. Null until the tables are there.</summary>
    public Dictionary<int, List<ItemInfoDataBookGroup>>? mHandBookTable { get; private set; }

    /// <summary>Stories by aquarium.</summary>
    public Dictionary<int, List<StoryItemTableData>>? mStoryGroupTable { get; private set; }

    public DialogTableData? GetDialogData(int id) => mDialogTable?.GetValueOrDefault(id);

    /// <summary>The lines of a dialog in order, with null for a missing line; null for an unknown dialog.</summary>
    public DialogTableData?[]? GetDialogGroupData(int group) =>
        mDialogGroupTable?.GetValueOrDefault(group) is { } row ? Array.ConvertAll(row.Group ?? [], GetDialogData) : null;

    public FishBowlTableData? GetFishBowlData(int aquarium) => mFishBowlTable?.GetValueOrDefault(aquarium);

    /// <summary>A fish or a decoration.</summary>
    public FishDataTableData? GetFishData(int id) => mFishDecDataTable?.GetValueOrDefault(id);

    /// <summary>The natural size of a fish or a decoration.</summary>
    public Vector2 GetFishDecSize(int id) => GetFishData(id) is { } row ? new Vector2(row.Width, row.Height) : Vector2.One;

    /// <summary>The stages of an aquarium's story, or null when it has none.</summary>
    public IReadOnlyList<StoryItemTableData>? GetFishBowlStoryData(int aquarium) => mStoryGroupTable?.GetValueOrDefault(aquarium);

    /// <summary>The stages of one chapter.</summary>
    public List<StoryItemTableData> GetFishBowlStoryGroupData(int aquarium, int chapter) =>
        mStoryGroupTable?.GetValueOrDefault(aquarium)?.FindAll(s => s.Group == chapter) ?? [];

    /// <summary>How many stages are done when a chapter ends.</summary>
    public int GetGroupRewardNeedCompleteNum(int aquarium, int chapter) =>
        mStoryGroupTable?.GetValueOrDefault(aquarium)?.Count(s => s.Group <= chapter) ?? 0;

    /// <summary>A page of the collection book; null after the last one.</summary>
    public IReadOnlyList<ItemInfoDataBookGroup>? GetHandBookPageGroup(int page) => mHandBookTable?.GetValueOrDefault(page);

    /// <summary>A group is on the page of its first item; all items with its title belong to it.</summary>
    static Dictionary<int, List<ItemInfoDataBookGroup>> MakeBook(IEnumerable<ItemInfoTableData> items)
    {
        var pages = new Dictionary<int, List<ItemInfoDataBookGroup>>();
        var groups = new Dictionary<string, ItemInfoDataBookGroup>();
        foreach (var item in items)
        {
            if (item.PageInBook <= 0) continue;
            if (!pages.TryGetValue(item.PageInBook, out var page)) pages.Add(item.PageInBook, page = []);
            if (!groups.TryGetValue(item.TitleInBook, out var group))
            {
                groups.Add(item.TitleInBook, group = new ItemInfoDataBookGroup(item.TitleInBook));
                page.Add(group);
            }
            group.itemDatas.Add(item);
        }
        return pages;
    }
}
