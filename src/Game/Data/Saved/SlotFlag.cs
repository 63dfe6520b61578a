namespace Tarnmere.Game.Data.Saved;

/// <summary>What closes a cell of the main board.</summary>
[Flags]
public enum SlotFlag { None = 0, Lock = 1, Box = 2, Freeze = 4 }
