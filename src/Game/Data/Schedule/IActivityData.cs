using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Schedule;

/// <summary>The life cycle of an activity, as the schedule and the windows use it.</summary>
public interface IActivityData
{
    DateTime StartTime { get; }
    DateTime NextStateTime { get; }
    ActivityState NextState { get; }
    ActivityType Type { get; }
    ActivityState State { get; }
    int Group { get; }

    void Save();
    void StartCalculateTime();
    bool IsOpening();
    void InitData(ActivityTableData row);
    bool ChangeState(ActivityState state);
    void OnStartGame();
}
