namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A cell of the wonder garden.</summary>
public sealed class AliceSlotItem : BranchLineSlotItem;
