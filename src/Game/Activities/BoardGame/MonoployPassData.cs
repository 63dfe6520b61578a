using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>A level of the board game's money track.</summary>
[Serializable]
public sealed class MonoployPassData
{
    public int TargetNum { get; set; }
    public SerializeVector2[]? Rewards { get; set; }
    public bool ReceivedReward { get; set; }
}
