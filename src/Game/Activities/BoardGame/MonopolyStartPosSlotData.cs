namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>The slot where each lap begins.</summary>
[Serializable]
public sealed class MonopolyStartPosSlotData : MonopolyBaseSlotData
{
    public int RewardNum { get; set; }
}
