namespace Tarnmere.Game.Core.Services.Videos;

/// <summary>An external provider of rewarded videos, one at a time. It reports to its listener.</summary>
internal interface IVideoService
{
    /// <summary>Whether a loaded video can still be shown.</summary>
    bool IsReady { get; }

    /// <summary>Whether the player has to be asked before anything is collected.</summary>
    bool NeedsConsent { get; }

    void Start(IVideoListener listener);
    void Load();

    /// <param name="stage">Covers the screen. The rest of the game gets neither pointer nor keys meanwhile.</param>
    void Show(Node stage);

    /// <summary>Shows the consent form again. Calls back with an error text, or null.</summary>
    void AskForConsent(Action<string?> done);
}
