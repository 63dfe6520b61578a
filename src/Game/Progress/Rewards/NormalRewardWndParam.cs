using Tarnmere.Game.Core;

namespace Tarnmere.Game.Progress.Rewards;

/// <summary>What a <see cref="NormalRewardWnd"/> shows.</summary>
public sealed class NormalRewardWndParam
{
    /// <summary>Stored already, without refreshing the counters.</summary>
    public SerializeVector2[]? rewards;

    /// <summary>Offers a video that doubles the gold. Without it a tap anywhere collects.</summary>
    public bool showAdBtn;

    /// <summary>"Congrats" for the golden lettering, any other text key for a plain title, null for none.</summary>
    public string? titleName;

    /// <summary>Called when the window has closed.</summary>
    public Action? closeCallback;

    /// <summary>For the analytics event of the video: 1 after a straight bingo line, 2 after a diagonal one.</summary>
    public int bingoLineTag;
}
