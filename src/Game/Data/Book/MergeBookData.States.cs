using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Book;

// What the player knows of an item only ever grows. The rows of the tables show the same state, and light the red dots.
public sealed partial class MergeBookData
{
    /// <summary>The book of a kind; null for what lies on no board.</summary>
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

    /// <summary>Lets an item rise to a state. False when it was there already, or is no item of a board.</summary>
    public bool Raise(int id, MergeBookUnlockState state)
    {
        if (BookOf((ItemType)TableManager.Inst.TryGetBaseTabledataType(id, out _)) is not { } book) return false;
        if (book.GetValueOrDefault(id, MergeBookUnlockState.Lock) >= state) return false;
        book[id] = state;
        Show(id, state);
        return true;
    }

    /// <summary>Shows what was loaded in the tables.</summary>
    public void ShowAll()
    {
        foreach (var (id, state) in ItemsInNormalBook) Show(id, state);
        foreach (var (id, state) in ItemsInGenerateBook) Show(id, state);
        foreach (var (id, state) in ItemsInMakerBook) Show(id, state);
    }

    /// <summary>The rows of what the player has had of a kind, in the order in which it was met.</summary>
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
