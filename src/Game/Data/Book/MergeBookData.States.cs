using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Book;

// An item's state only rises. It is mirrored to the item table's row, which drives the red dots.
public sealed partial class MergeBookData
{
    /// <summary>The states of one kind of item; null for <see cref="ItemType.None"/>.</summary>
    public Dictionary<int, MergeBookUnlockState>? BookOf(ItemType type) => type switch
    {
        ItemType.Normal => ItemsInNormalBook,
        ItemType.Generator => ItemsInGenerateBook,
        ItemType.MakeMachine => ItemsInMakerBook,
        _ => null,
    };

    public MergeBookUnlockState StateOf(int id) =>
        ItemsInNormalBook.TryGetValue(id, out var state) || ItemsInGenerateBook.TryGetValue(id, out state) || ItemsInMakerBook.TryGetValue(id, out state)
            ? state : MergeBookUnlockState.Lock;

    /// <summary>Raises an item's state. Returns false when it is already that high, or the id is no merge item.</summary>
    public bool Raise(int id, MergeBookUnlockState state)
    {
        if (BookOf((ItemType)TableManager.Inst.TryGetBaseTabledataType(id, out _)) is not { } book) return false;
        if (book.GetValueOrDefault(id, MergeBookUnlockState.Lock) >= state) return false;
        book[id] = state;
        Show(id, state);
        return true;
    }

    /// <summary>Copies all states to the item table's rows.</summary>
    public void ShowAll()
    {
        foreach (var (id, state) in ItemsInNormalBook) Show(id, state);
        foreach (var (id, state) in ItemsInGenerateBook) Show(id, state);
        foreach (var (id, state) in ItemsInMakerBook) Show(id, state);
    }

    /// <summary>The rows of the unlocked items of a kind, in the order in which they were first seen.</summary>
    public IEnumerable<BaseMergeTableData> Known(ItemType type)
    {
        foreach (var (id, state) in BookOf(type) ?? [])
            if (state >= MergeBookUnlockState.Unlock && TableManager.Inst.GetBaseTableDataByID(id) is { } row) yield return row;
    }

    static void Show(int id, MergeBookUnlockState state)
    {
        if (TableManager.Inst.GetItemInfoByID(id) is { } row) row.State = state;
    }
}
