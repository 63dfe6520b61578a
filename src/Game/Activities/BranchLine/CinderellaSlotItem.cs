namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A cell of the midnight ball.</summary>
public sealed class CinderellaSlotItem : BranchLineSlotItem;
