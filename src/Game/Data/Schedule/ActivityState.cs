namespace Tarnmere.Game.Data.Schedule;

/// <summary>The states of an activity's life cycle.</summary>
public enum ActivityState
{
    Release = 0,
    PreOpen = 1,
    Open = 2,
    OpenTimeEnd = 3,
    Close = 4,
}
