using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A gift of the daily sign-in.</summary>
[Table(TableManager.Folder + "DailyGiftTableData.txt")]
public sealed class DailyGiftTableData : TableData<int>
{
    public int ID;
    [Reward] public SerializeVector2[]? RewardIDs;

    /// <summary>On the monthly track: the number of claims after which it is due.</summary>
    public int GetDay;

    /// <summary>1: a video doubles it.</summary>
    public int CanDouble;

    /// <summary>1: the seven-day round, 2: the monthly track.</summary>
    public int GiftType;

    /// <summary>1: only the first time round, 0: every time after it.</summary>
    public int IsFirstRound;
}
