namespace Tarnmere.Game.Data.Saved;

/// <summary>The slot where each lap begins.</summary>
[Serializable]
public sealed class MonopolyStartPosSlotData : MonopolyBaseSlotData
{
    public int RewardNum { get; set; }
}
