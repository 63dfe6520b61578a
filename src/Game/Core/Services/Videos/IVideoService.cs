namespace Tarnmere.Game.Core.Services.Videos;

/// <summary>Somebody outside the game who brings rewarded videos, one at a time. What happens it tells its listener.</summary>
internal interface IVideoService
{
    /// <summary>Whether a loaded video can still be shown.</summary>
    bool IsReady { get; }

    /// <summary>Whether the player has to be asked before anything is collected.</summary>
    bool NeedsConsent { get; }

    void Start(IVideoListener listener);
    void Load();

    /// <param name="stage">Covers the screen. The rest of the game hears neither pointer nor keys meanwhile.</param>
    void Show(Node stage);

    /// <summary>Lets the player decide anew. Answers with what went wrong, or null.</summary>
    void AskForConsent(Action<string?> done);
}
