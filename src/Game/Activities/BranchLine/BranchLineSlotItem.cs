using Tarnmere.Game.Board;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A cell of a side board.</summary>
public abstract class BranchLineSlotItem : SlotItemBase;
