using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>What signing in gives.</summary>
[Table(TableManager.Folder + "DailyGiftTableData.txt")]
public sealed class DailyGiftTableData : TableData<int>
{
    public int ID;
    [Reward] public SerializeVector2[]? RewardIDs;

    /// <summary>On the long track: after how many days.</summary>
    public int GetDay;

    /// <summary>1: a video doubles it.</summary>
    public int CanDouble;

    /// <summary>1: a round of seven days, 2: the long track.</summary>
    public int GiftType;

    /// <summary>1: only the first time round, 0: every time after it.</summary>
    public int IsFirstRound;
}
