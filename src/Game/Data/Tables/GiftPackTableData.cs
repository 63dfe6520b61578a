using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A parcel that waits at home for some days.</summary>
[Table(TableManager.Folder + "GiftPackTable.txt")]
public sealed class GiftPackTableData : TableData<int>
{
    public int ID;

    /// <summary>For people who read the table.</summary>
    public string GiftPackName = "";

    /// <summary>(month, day) from which it may come; counts only together with <see cref="OpenDays"/>.</summary>
    public SerializeVector2 StartTime;

    /// <summary>Days after that date. 0: it may come at any time.</summary>
    public int OpenDays;

    /// <summary>The player level from which it comes.</summary>
    public int OpenLevel;

    /// <summary>Hours that it waits. For the pack of an activity: hours that the activity must still have.</summary>
    public int Duration;

    /// <summary>Days until it may come again. Negative: never.</summary>
    public int OpenInterval;

    /// <summary>The pack of the same group that comes after it; -1 for none.</summary>
    public int NextOpenID;

    /// <summary>Its picture, or its background when it belongs to an activity.</summary>
    public string BG = "";
    [TextKey] public string Title = "";

    /// <summary>Its picture on the home screen.</summary>
    public string Icon = "";
    [Reward] public SerializeVector2[]? RewardIDs;

    /// <summary>The group: at most one pack of a group waits at a time.</summary>
    public int Type;

    /// <summary>Unused; part of the save format.</summary>
    public int TypeParam;

    /// <summary>1: it shows itself when it comes, and again each day.</summary>
    public int NeedOpenPop;

    /// <summary>1: it is offered when gems, or energy, run short.</summary>
    public int NeedGemPop;
    public int NeedEnergPop;

    /// <summary>0: it never comes.</summary>
    public int Show;
}
