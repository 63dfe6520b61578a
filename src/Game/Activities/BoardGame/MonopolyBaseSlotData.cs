namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>A slot of the board game. The slots form a ring.</summary>
[Serializable]
public class MonopolyBaseSlotData
{
    public int Index { get; set; }
    public MonopolySlotType SlotType { get; set; }
    public MonopolyBaseSlotData? NextSlot { get; set; }
    public MonopolyBaseSlotData? PreSlot { get; set; }
}
