namespace Tarnmere.Game.Core.Services.Videos;

/// <summary>Receives the callbacks of a video service.</summary>
internal interface IVideoListener
{
    void OnStarted();
    void OnLoaded();
    void OnLoadFailed();
    void OnShown();
    void OnShowFailed();

    /// <summary>The player has seen enough for the reward.</summary>
    void OnRewarded();

    /// <summary>The game can be seen again.</summary>
    void OnHidden();

    /// <summary>Reports the revenue of a view.</summary>
    void OnPaid(double revenue, string network, string unit);
}
