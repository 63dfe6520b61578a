using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A gift pack, offered at home for a limited time.</summary>
[Table(TableManager.Folder + "GiftPackTable.txt")]
public sealed class GiftPackTableData : TableData<int>
{
    public int ID;

    /// <summary>A label for editors of the table; never shown.</summary>
    public string GiftPackName = "";

    /// <summary>(month, day) from which it may open; only counts together with <see cref="OpenDays"/>.</summary>
    public SerializeVector2 StartTime;

    /// <summary>Days after that date. 0: it may open at any time.</summary>
    public int OpenDays;

    /// <summary>The player level from which it opens.</summary>
    public int OpenLevel;

    /// <summary>Hours that it stays open. For an activity's pack, also the hours that the activity must have left.</summary>
    public int Duration;

    /// <summary>Days until it may open again. Negative: never.</summary>
    public int OpenInterval;

    /// <summary>The pack of the same group that comes after it; -1 for none.</summary>
    public int NextOpenID;

    /// <summary>Its picture, or its background when it belongs to an activity.</summary>
    public string BG = "";
    [TextKey] public string Title = "";

    /// <summary>Its picture on the home screen.</summary>
    public string Icon = "";
    [Reward] public SerializeVector2[]? RewardIDs;

    /// <summary>The group; at most one pack of a group is open at a time.</summary>
    public int Type;

    /// <summary>Unused.</summary>
    public int TypeParam;

    /// <summary>1: it pops up when it opens, and may do so again at the first visit of a day.</summary>
    public int NeedOpenPop;

    /// <summary>1: it is offered when gems, or energy, run short.</summary>
    public int NeedGemPop;
    public int NeedEnergPop;

    /// <summary>0: it never opens.</summary>
    public int Show;
}
