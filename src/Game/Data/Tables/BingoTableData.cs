using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>What one line of a bingo card is filled with, up to a player level.</summary>
[Table(TableManager.Folder + "BingoTable.txt")]
public sealed class BingoTableData : TableData<int>
{
    public int ID;

    /// <summary>The highest player level it holds for.</summary>
    public int PlayerLevel;

    /// <summary>1 to 5.</summary>
    public int LineIndex;

    /// <summary>How many of the five are made in makers.</summary>
    public int ReceptsNum;

    /// <summary>The order levels that the line is drawn from.</summary>
    public int LowLevel;
    public int HighLevel;
}
