using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A row of the activity schedule. The rows of a group take turns in table order.</summary>
[Table(TableManager.Folder + "ActivityTableData.txt")]
public sealed class ActivityTableData : TableData<int>
{
    public int ID;

    /// <summary>Which activity: 11, 12, 21, 23, 31 or 32.</summary>
    public int Type;

    /// <summary>The player level from which it opens.</summary>
    public int Level;

    /// <summary>Days that it stays open.</summary>
    public int Duration;
    public int Group;

    /// <summary>1: the schedule skips it, and a running one ends.</summary>
    public int TemporaryClose;

    /// <summary>(month, day) from which it may open; counts only together with <see cref="OpenDays"/>.</summary>
    public SerializeVector2 StartTime;

    /// <summary>Days after that date. 0: it may open at any time.</summary>
    public int OpenDays;
}
