using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Board;

/// <summary>An item on the main board.</summary>
[Pooled("AboutMerge/Prefabs/MergeItem", BoardOnly = true)]
public class MergeItem : AssembleItem;
