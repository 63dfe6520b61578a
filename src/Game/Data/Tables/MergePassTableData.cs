using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A level of the merge pass. The last row is not a level: it holds the final reward.</summary>
[Table(TableManager.Folder + "MergePass.txt")]
public sealed class MergePassTableData : TableData<int>
{
    public int Level;

    /// <summary>Points to complete the level.</summary>
    public int TargetNum;

    /// <summary>Gems to skip it.</summary>
    public int GemNum;
    [Reward] public SerializeVector2[]? RewardsFree;

    /// <summary>For players with the second row of rewards.</summary>
    [Reward] public SerializeVector2[]? RewardsPay;

    /// <summary>The customer that the level brings; 0 for none.</summary>
    [RowOf(typeof(TaskTableData))] public int TaskID;
}
