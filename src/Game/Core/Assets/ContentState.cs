namespace Tarnmere.Game.Core.Assets;

/// <summary>
/// The progress of the content check: the second number of the message "CDNDownLoadState". A number from 0
/// on is the size of a download; the first number is the bytes received. A refusal is its negated error code.
/// </summary>
public static class ContentState
{
    /// <summary>The host does not respond, or the download has stalled.</summary>
    public const long NoConnection = -1;

    public const long Checking = -2;
    public const long Preparing = -3;

    /// <summary>The host still does not respond; the player enters with the installed content.</summary>
    public const long EntersWithout = -4;

    /// <summary>The host's certificate is not accepted, most likely since the machine's clock is wrong.</summary>
    public const long WrongClock = -5;
}
