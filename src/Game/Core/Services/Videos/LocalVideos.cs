using Tarnmere.Engine.Layouts;
using Tarnmere.Game.App;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Localisation;

namespace Tarnmere.Game.Core.Services.Videos;

/// <summary>
/// Stands in for a video service: shows a short built-in film that earns no revenue. With the setting
/// "RewardedVideos" 0 there is never one.
/// </summary>
internal sealed class LocalVideos : IVideoService
{
    const string Film = "Assets/AddressableAsset/Common/Window/VideoPanel.prefab", Setting = "RewardedVideos";

    /// <summary>Seconds that a load takes at least.</summary>
    const float Moment = 1;

    IVideoListener _listener = null!;

    public bool IsReady { get; private set; }

    /// <summary>Nothing is collected on this machine unless the log of events is on.</summary>
    public bool NeedsConsent => EventLog.IsOn;

    public void Start(IVideoListener listener)
    {
        _listener = listener;
        if (NeedsConsent && !GDPRSetting.IsDecided) AskForConsent(_ => listener.OnStarted());
        else listener.OnStarted();
    }

    public void Load()
    {
        IsReady = Host.Current.Preferences.GetInt(Setting, missing: 1) != 0 && Host.Current.Assets.Has(Film);
        QVADHelper.After(Moment, IsReady ? _listener.OnLoaded : _listener.OnLoadFailed);
    }

    /// <remarks>Its pictures are loaded only now: a video is ready nearly all the time, and they take 20 MB.</remarks>
    public void Show(Node stage)
    {
        IsReady = false;
        IAssetData film = null!;
        film = ResourceManager.Inst.LoadAsync<Template>(Film, layout => Play(layout.Create<VideoPanel>(stage), film), _listener.OnShowFailed);
    }

    public void AskForConsent(Action<string?> done)
    {
        var texts = NoticeTexts.Current;
        Notice.Ask(texts.LogTitle, texts.LogQuestion, (texts.Allow, () => Decide(true)), (texts.Refuse, () => Decide(false)));

        void Decide(bool isGranted)
        {
            GDPRSetting.Decide(isGranted);
            done(null);
        }
    }

    void Play(VideoPanel panel, IAssetData film)
    {
        panel.Begin(film, isWatched =>
        {
            if (isWatched) _listener.OnRewarded();
            _listener.OnHidden();
        });
        _listener.OnShown();
        _listener.OnPaid(0, "local", Film);
    }
}
