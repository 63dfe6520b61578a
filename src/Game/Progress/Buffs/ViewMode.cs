namespace Tarnmere.Game.Progress.Buffs;

/// <summary>What a <see cref="UseBuffWnd"/> is opened for.</summary>
public enum ViewMode
{
    /// <summary>To use a buff item of the board, or leave it.</summary>
    Use = 0,

    /// <summary>To look at a running buff.</summary>
    View = 1,

    /// <summary>A guide gives the buff; it cannot be declined.</summary>
    OnlyUse = 2,
}
