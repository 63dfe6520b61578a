using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Board;

/// <summary>What is known of one item, wherever it lies. The board's save section holds such records.</summary>
[Serializable]
public class MergeData
{
    /// <summary>Its cell; -1 when it is not on a board.</summary>
    public int mSlotX, mSlotY;

    /// <summary>The item's id in the tables.</summary>
    public int ID;

    /// <summary>A bubble holds it.</summary>
    public bool mIsLock;

    /// <summary>Seconds until that bubble bursts.</summary>
    public float mLeftSeconds;

    /// <summary>The item's row in the table of its kind; null when there is none.</summary>
    [NonSerialized] public BaseMergeTableData? mBaseTableData;
}
