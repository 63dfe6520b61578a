namespace Tarnmere.Game.Data.Book;

/// <summary>An item's state in the collection book. It only rises.</summary>
public enum MergeBookUnlockState
{
    /// <summary>Never seen.</summary>
    Lock = -1,

    /// <summary>Seen in an order or among rewards.</summary>
    Visible = 0,

    /// <summary>The player has had one; its book reward is unclaimed.</summary>
    Unlock = 1,

    /// <summary>The book reward has been claimed.</summary>
    Open = 2,
}
