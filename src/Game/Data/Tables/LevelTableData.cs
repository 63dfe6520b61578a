using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A player level.</summary>
[Table(TableManager.Folder + "Level.txt")]
public sealed class LevelTableData : TableData<int>
{
    public int LV;

    /// <summary>Experience from here to the next level. At the highest level: the most that is counted.</summary>
    public int Exp;

    /// <summary>For a line of a bingo card, across or down.</summary>
    [Reward] public SerializeVector2[]? BingoStraightReward;

    /// <summary>For a line from corner to corner.</summary>
    [Reward] public SerializeVector2[]? BingoBiasReward;

    /// <summary>For rising from this level to the next.</summary>
    [Reward] public SerializeVector2[]? LevelRewards;

    /// <summary>For a round of customers begun at this level.</summary>
    [Reward] public SerializeVector2[]? RoundRewards;
}
