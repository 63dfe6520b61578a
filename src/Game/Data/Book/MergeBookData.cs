namespace Tarnmere.Game.Data.Book;

/// <summary>The save section of the book: how far the player has come to know each item, by its id.</summary>
[Serializable]
public sealed partial class MergeBookData
{
    public Dictionary<int, MergeBookUnlockState> ItemsInNormalBook = [];
    public Dictionary<int, MergeBookUnlockState> ItemsInGenerateBook = [];
    public Dictionary<int, MergeBookUnlockState> ItemsInMakerBook = [];
}
