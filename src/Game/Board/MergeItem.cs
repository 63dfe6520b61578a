namespace Tarnmere.Game.Board;

/// <summary>An item on the main board.</summary>
public class MergeItem : AssembleItem;
