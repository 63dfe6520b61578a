using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Board;

/// <summary>What is known of one item, wherever it lies. The board's save section holds such records.</summary>
public class MergeData
{
    /// <summary>The item's id in the tables.</summary>
    public int ID;

    /// <summary>The item's row in the table of its kind; null when there is none.</summary>
    public BaseMergeTableData? mBaseTableData;
}
