namespace Tarnmere.Game.Data.Schedule;

/// <summary>The stages that an activity goes through.</summary>
public enum ActivityState
{
    Release = 0,
    PreOpen = 1,
    Open = 2,
    OpenTimeEnd = 3,
    Close = 4,
}
