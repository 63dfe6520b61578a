using Tarnmere.Game.Data.Format;

namespace Tarnmere.Game.Data.Book;

/// <summary>The save section of the collection book: each item's state by id.</summary>
[Serializable]
public sealed partial class MergeBookData
{
    [Essential]
    public Dictionary<int, MergeBookUnlockState> ItemsInNormalBook = [];
    [Essential]
    public Dictionary<int, MergeBookUnlockState> ItemsInGenerateBook = [];
    [Essential]
    public Dictionary<int, MergeBookUnlockState> ItemsInMakerBook = [];
}
