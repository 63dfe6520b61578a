namespace Tarnmere.Game.Data.Boards;

/// <summary>What covers a cell of the main board.</summary>
[Flags]
public enum SlotFlag { None = 0, Lock = 1, Box = 2, Freeze = 4 }
