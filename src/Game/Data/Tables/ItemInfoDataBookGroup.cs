using Tarnmere.Game.Data.Book;

namespace Tarnmere.Game.Data.Tables;

/// <summary>One group on a page of the collection book.</summary>
public sealed class ItemInfoDataBookGroup(string titleInBook)
{
    /// <summary>Key of the title.</summary>
    public readonly string TitleInBook = titleInBook;

    /// <summary>In the order of the table.</summary>
    public readonly List<ItemInfoTableData> itemDatas = [];

    /// <summary>Whether an item of the group has an unclaimed book reward.</summary>
    public bool HasReward => itemDatas.Exists(static i => i.State == MergeBookUnlockState.Unlock);
}
