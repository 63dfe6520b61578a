namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>A slot where something happens: money, dice, or the way back.</summary>
[Serializable]
public sealed class MonopolyEventSlotData : MonopolyBaseSlotData
{
    public int[]? moneyRewardArr;

    /// <summary>Where the token goes back to.</summary>
    public MonopolyBaseSlotData? LastData { get; set; }
    public bool hadBack { get; set; }
}
