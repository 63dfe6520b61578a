namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>A slot that opens a small game.</summary>
[Serializable]
public sealed class MonopolyGameSlotData : MonopolyBaseSlotData
{
    public MonoPolyGameType GameType { get; set; }
    public bool InGame { get; set; }
}
