namespace Tarnmere.Game.Data.Tables;

/// <summary>The order of a customer who waits only so long.</summary>
[Serializable]
public sealed class TaskOnTime : TaskTableData
{
    /// <summary>When the customer leaves, by the player's clock.</summary>
    public DateTime OverTime;

    public TaskOnTime(TaskTableData row, DateTime overTime)
    {
        CopyFrom(row);
        IsExtra = true;
        OverTime = overTime;
    }
}
