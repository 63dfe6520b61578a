namespace Tarnmere.Game.Data.Tables;

/// <summary>An order with a deadline.</summary>
[Serializable]
public sealed class TaskOnTime : TaskTableData
{
    /// <summary>The deadline, in local time.</summary>
    public DateTime OverTime;

    public TaskOnTime(TaskTableData row, DateTime overTime)
    {
        CopyFrom(row);
        IsExtra = true;
        OverTime = overTime;
    }
}
