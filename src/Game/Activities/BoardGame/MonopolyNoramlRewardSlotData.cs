namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>A slot that pays.</summary>
[Serializable]
public sealed class MonopolyNoramlRewardSlotData : MonopolyBaseSlotData
{
    public int RewardNum { get; set; }
}
