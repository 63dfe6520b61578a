namespace Tarnmere.Game.Data.Book;

/// <summary>The save section of the collection book: each item's state by id.</summary>
[Serializable]
public sealed partial class MergeBookData
{
    public Dictionary<int, MergeBookUnlockState> ItemsInNormalBook = [];
    public Dictionary<int, MergeBookUnlockState> ItemsInGenerateBook = [];
    public Dictionary<int, MergeBookUnlockState> ItemsInMakerBook = [];
}
