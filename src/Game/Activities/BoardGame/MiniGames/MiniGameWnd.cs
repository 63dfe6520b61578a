using Tarnmere.Game.App;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Progress;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.BoardGame.MiniGames;

/// <summary>
/// A mini-game of the board game. Its parameter is a callback (state, score), called with state 0 when play begins and with 1 at the claim.
/// Nothing of it is saved, and only the claim closes it.
/// </summary>
public abstract class MiniGameWnd : BaseWindow
{
    const float MusicVolume = 0.6f, FadeSeconds = 0.3f;

    Action<int, int>? mGetMoney;

    protected TapHint mGuideSpine = null!;

    public MiniGameSettleBoard mSettleBoard = null!;

    public override void SetData(object obj) => mGetMoney = obj as Action<int, int> ?? mGetMoney;

    protected override void OnInit() => SoundManager.Inst.PlayMusic(ConstData.kSoundPath_MiniGameBGM, loop: true, MusicVolume);

    protected void ReportStart() => mGetMoney?.Invoke(0, 0);

    protected void Settle(int score) => mSettleBoard.Show(score, () =>
    {
        UIManager.Inst.CloseWnd(Type);
        mGetMoney?.Invoke(1, score);
    });

    protected override IEnumerator<Wait> OnRecycle()
    {
        yield return Wait.For(mMainCG!.FadeTo(0, FadeSeconds));
    }

    protected override void OnRecycleCore()
    {
        base.OnRecycleCore();
        SoundManager.Inst.PlayMusic(Shell.inst.CurScene == SceneType.Merge ? ConstData.kBGMusicInMerge : ConstData.kBGMusicInHome);
    }

    /// <summary>For data sets: opens the real window and hands it over.</summary>
    protected void ShowSample<T>(WindowType type, Action<T> then) where T : MiniGameWnd
    {
        SamplePlayer.Open(this, type);
        UIManager.Inst.Own(UIManager.Inst.WindowOpened.Listen(_ => then((T)UIManager.Inst.GetWindow(type)!)));
    }
}
