namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>The slot that holds the token until it is set free.</summary>
[Serializable]
public sealed class MonopolyPrisonSlotData : MonopolyBaseSlotData
{
    public bool Imprisonment { get; set; }

    /// <summary>Attempts to get out.</summary>
    public int ExcuteNum { get; set; }
}
