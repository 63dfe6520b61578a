using Tarnmere.Game.Data.Schedule;

namespace WYNMessage;

/// <summary>The state that an activity has reached.</summary>
public sealed class ActivityMessageData : MessageData<ActivityMessageData>
{
    public ActivityType type;
    public ActivityState state;
    public int group;

    /// <summary>Its row in the table of activities.</summary>
    public int index;

    public void SetData(ActivityType type, ActivityState state, int group, int index) =>
        (this.type, this.state, this.group, this.index) = (type, state, group, index);
}
