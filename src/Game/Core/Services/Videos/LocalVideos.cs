using Tarnmere.Engine.Layouts;
using Tarnmere.Game.App;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Core.Assets;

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
    AddressableAnsycData<Template>? _film;

    public bool IsReady => _film?.Result != null;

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
        if (Host.Current.Preferences.GetInt(Setting, missing: 1) == 0) Fail();
        else _film = ResourceManager.Inst.LoadAsync<Template>(Film, _ => QVADHelper.After(Moment, _listener.OnLoaded), Fail);
    }

    public void Show(Node stage)
    {
        var film = _film!;
        _film = null;
        film.Result!.Create<VideoPanel>(stage).Begin(film, isWatched =>
        {
            if (isWatched) _listener.OnRewarded();
            _listener.OnHidden();
        });
        _listener.OnShown();
        _listener.OnPaid(0, "local", Film);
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

    void Fail() => QVADHelper.After(Moment, _listener.OnLoadFailed);
}
