using Tarnmere.Game.Core.Services.Videos;

namespace Tarnmere.Game.Core.Services;

/// <summary>
/// Rewarded videos. A caller shows one when <see cref="VideoIsCache"/> says that it is ready, and otherwise calls
/// <see cref="PrepareVideoAd"/> and waits for <see cref="m_pDelegateVideoAdDidCache"/> or <see cref="m_pDelegateVideoAdLoadFailed"/>.
/// The reward belongs to <see cref="m_pDelegateVideoAdCompleted"/>.
/// </summary>
/// <remarks>
/// From the moment a video is shown until its end event the game is paused. All times here are real time. The events
/// outlive every window: a handler must unsubscribe when it has been called and when its window closes.
/// </remarks>
public static class QVADHelper
{
    const float DelayOfEvents = 0.5f, NextAfterReward = 3, NextAfterDismissal = 2;

    static bool _isInitialised, _isShowing;
    static GameHold? _hold;

    /// <summary>A video is ready.</summary>
    public static event Action? m_pDelegateVideoAdDidCache;

    /// <summary>There is no video for now.</summary>
    public static event Action? m_pDelegateVideoAdLoadFailed;

    public static event Action? m_pDelegateVideoAdDidShow;

    /// <summary>Watched to the reward.</summary>
    public static event Action? m_pDelegateVideoAdCompleted;

    /// <summary>Closed too early, or it could not be shown: no reward.</summary>
    public static event Action? m_pDelegateVideoAdDidDismiss;

    /// <summary>The consent form failed; the argument is the reason.</summary>
    public static event Action<string>? m_pDelegateConsent_ShowTip;

    static QVADHelper() => ProcessState.OnReset(static () =>
    {
        (_isInitialised, _isShowing, _hold) = (false, false, null);
        m_pDelegateVideoAdDidCache = m_pDelegateVideoAdLoadFailed = m_pDelegateVideoAdDidShow = null;
        m_pDelegateVideoAdCompleted = m_pDelegateVideoAdDidDismiss = null;
        m_pDelegateConsent_ShowTip = null;
    });

    /// <summary>Whether a video is loaded.</summary>
    public static bool VideoIsCache() => RewardedAdAdapter.Instance.VideoIsCache;

    /// <summary>Starts the service, once the game has started.</summary>
    public static void InitAd()
    {
        if (_isInitialised) return;
        _isInitialised = true;
        RewardedAdAdapter.Instance.InitAd();
    }

    /// <summary>Asks for a video, unless one is shown or loaded.</summary>
    public static void PrepareVideoAd()
    {
        if (!_isShowing && !VideoIsCache()) RewardedAdAdapter.Instance.PrepareVideoAds();
    }

    /// <summary>Shows the loaded video. False when there is none, which asks for one, or while another one is shown.</summary>
    public static bool ShowVideo()
    {
        if (_isShowing) return false;
        _hold = new GameHold();
        _isShowing = RewardedAdAdapter.Instance.ShowRewardedAd(_hold.Stage);
        if (!_isShowing) Resume();
        return _isShowing;
    }

    internal static void VideoAdDidCache() => After(DelayOfEvents, static () => Raise(m_pDelegateVideoAdDidCache));
    internal static void VideoAdLoadFailed() => After(DelayOfEvents, static () => Raise(m_pDelegateVideoAdLoadFailed));
    internal static void VideoAdDidShow() => After(DelayOfEvents, static () => Raise(m_pDelegateVideoAdDidShow));

    internal static void VideoAdCompleted()
    {
        After(DelayOfEvents, static () => End(m_pDelegateVideoAdCompleted));
        After(NextAfterReward, PrepareVideoAd);
    }

    internal static void VideoAdDidDismiss()
    {
        After(DelayOfEvents, static () => End(m_pDelegateVideoAdDidDismiss));
        After(NextAfterDismissal, PrepareVideoAd);
    }

    internal static void ConsentShowTip(string reason) => m_pDelegateConsent_ShowTip?.Invoke(reason);

    /// <summary>Runs an action after a delay in real seconds, independently of any window.</summary>
    internal static Tween After(float seconds, Action action) => Host.Current.Root.After(seconds, action).InRealTime();

    static void End(Action? handlers)
    {
        Raise(handlers);
        // Only now: a handler must not show the next video at once.
        _isShowing = false;
        Resume();
    }

    static void Resume()
    {
        _hold?.Dispose();
        _hold = null;
    }

    static void Raise(Action? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            // One window's failure must not cost another its reward, nor leave the game held.
            try { handler(); }
            catch (Exception failure) { Log.Failure(handler, "for a video", failure); }
        }
    }
}
