namespace Tarnmere.Game.Data.Schedule;

/// <summary>The save section of the activities.</summary>
[Serializable]
public sealed partial class ActivityGroupData
{
    /// <summary>The present activity of each group; null until the schedule has begun.</summary>
    public Dictionary<int, BaseActivityData>? ActivityGroupDic;

    /// <summary>The group in which each kind of activity stands; null until the schedule has begun.</summary>
    public Dictionary<ActivityType, int>? ExistingActivityGroupDic;
}
