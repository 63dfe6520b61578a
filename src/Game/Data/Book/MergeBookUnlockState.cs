namespace Tarnmere.Game.Data.Book;

/// <summary>How far the player has come to know an item. It only ever rises.</summary>
public enum MergeBookUnlockState
{
    /// <summary>Never seen.</summary>
    Lock = -1,

    /// <summary>Seen in an order or among rewards.</summary>
    Visible = 0,

    /// <summary>The player has had one; its page in the book still holds a gift.</summary>
    Unlock = 1,

    /// <summary>The gift has been taken.</summary>
    Open = 2,
}
