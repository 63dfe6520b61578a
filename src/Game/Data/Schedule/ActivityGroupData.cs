namespace Tarnmere.Game.Data.Schedule;

/// <summary>The save section of the activities.</summary>
[Serializable]
public sealed partial class ActivityGroupData
{
    /// <summary>The current activity of each group; null until the schedule has started.</summary>
    public Dictionary<int, BaseActivityData>? ActivityGroupDic;

    /// <summary>The group that holds each kind of activity; null until the schedule has started.</summary>
    public Dictionary<ActivityType, int>? ExistingActivityGroupDic;
}
