using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A place on the ring of the dice board.</summary>
[Table(TableManager.Folder + "MonoPolyMapTableData.txt")]
public sealed class MonoPolyMapTableData : TableData<int>
{
    /// <summary>0 to 23.</summary>
    public int SlotIndex;

    /// <summary>0 nothing, 1 tickets, 2 gold, 3 gems, 4 energy, 5 bench, 6 card, 7 game, 8 start.</summary>
    public int SlotType;

    /// <summary>How much it pays.</summary>
    public int RewardNum;
}
