using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.UI.Buttons;

namespace Tarnmere.Game.UI.Widgets;

/// <summary>
/// A button that shows a rewarded video. It waits for one that is not loaded, reports when there is none, and is ready again after a dismissal;
/// its owner only pays the reward, see <see cref="Offer"/>.
/// </summary>
/// <remarks>The game is held while a video is shown, so the owner needs no guard against other input during that time.</remarks>
public sealed class VideoButton : ButtonExtension
{
    Action? _watched;
    Func<bool>? _canStart;

    /// <summary>The normal look, and the one while a video loads. Either may be missing.</summary>
    public Node? mAdView, mLoadingTag;

    public bool IsLoading { get; private set; }

    /// <summary>From the press until the video has been watched or dismissed.</summary>
    public bool IsShowing { get; private set; }

    /// <summary>Sets the reward callback, replacing any earlier one, and prefetches a video.</summary>
    /// <param name="watched">Grants the reward and saves it.</param>
    /// <param name="canStart">Asked at each press; a press is ignored while it returns false.</param>
    public void Offer(Action watched, Func<bool>? canStart = null)
    {
        (_watched, _canStart) = (watched, canStart);
        QVADHelper.PrepareVideoAd();
    }

    /// <summary>Ends the offer: presses do nothing, and a failed load is not reported any more.</summary>
    public void Withdraw()
    {
        _watched = null;
        SetLoading(false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SetLoading(false);
        Own(Clicked.Listen(Press));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SetLoading(false);
    }

    protected override void OnDestroy() => SetShowing(false);

    void Press()
    {
        if (_watched == null || IsShowing || _canStart?.Invoke() == false) return;
        if (QVADHelper.VideoIsCache())
        {
            SetShowing(QVADHelper.ShowVideo());
            return;
        }
        SetLoading(true);
        QVADHelper.PrepareVideoAd();
    }

    void OnLoaded() => SetLoading(false);

    void OnLoadFailed()
    {
        SetLoading(false);
        GlobalFunc.PrintToBlackBoard("NoAds");
    }

    void OnCompleted()
    {
        SetShowing(false);
        _watched?.Invoke();
    }

    void OnDismissed()
    {
        SetShowing(false);
        // The service loads the next video by itself.
        SetLoading(IsRunning && !QVADHelper.VideoIsCache());
    }

    void SetLoading(bool isLoading)
    {
        mAdView?.Active = !isLoading;
        mLoadingTag?.Active = isLoading;
        if (IsLoading == isLoading) return;
        IsLoading = isLoading;
        IsAvailable = !isLoading;
        QVADHelper.m_pDelegateVideoAdDidCache -= OnLoaded;
        QVADHelper.m_pDelegateVideoAdLoadFailed -= OnLoadFailed;
        if (!isLoading) return;
        QVADHelper.m_pDelegateVideoAdDidCache += OnLoaded;
        QVADHelper.m_pDelegateVideoAdLoadFailed += OnLoadFailed;
    }

    void SetShowing(bool isShowing)
    {
        IsShowing = isShowing;
        QVADHelper.m_pDelegateVideoAdCompleted -= OnCompleted;
        QVADHelper.m_pDelegateVideoAdDidDismiss -= OnDismissed;
        if (!isShowing) return;
        QVADHelper.m_pDelegateVideoAdCompleted += OnCompleted;
        QVADHelper.m_pDelegateVideoAdDidDismiss += OnDismissed;
    }
}
