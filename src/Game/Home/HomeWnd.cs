using Tarnmere.Game.App;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Buttons;
using Tarnmere.Game.UI.Confirm;

namespace Tarnmere.Game.Home;

/// <summary>What lies over the aquarium at home: the ways to everything else, in panels that slide in from three sides.</summary>
public sealed partial class HomeWnd : BaseWindow
{
    /// <summary>Seconds until the panels come when the player was at home before.</summary>
    const float ReturnDelay = 0.2f;

    public Group mLeftAnchor = null!, mRightAnchor = null!, mBotAnchor = null!;

    /// <summary>The way to the board. It is not there as long as the board is not.</summary>
    public ButtonExtension mMergeBtn = null!;

    Tween? mMergeBtnSeq;

    protected override string OpenAudioPath => "";

    /// <param name="obj">Whether home comes into view for the first time since the start.</param>
    public override void SetData(object obj)
    {
        if (obj is bool fromLogo) FromLogo(fromLogo, 0);
    }

    /// <summary>While it is locked, nothing at home answers.</summary>
    public static void LockUI(bool isLocked) => Shell.inst.LockHomeUI = isLocked;

    protected override void OnInit()
    {
        LockUI(true);
        mMergeBtn.Node.Active = Shell.HasScene(SceneType.Merge);
        Own(mMergeBtn.Clicked.Listen(OnClickMergeBtn));
        mMergeBtn.RegisterPointer(OnPointer);
    }

    protected override void OnShow()
    {
        base.OnShow();
        OnPointer(isReleased: true);
        WakeAquarium(true);
    }

    public override void OnPause(WindowType openWindowType)
    {
        base.OnPause(openWindowType);
        WakeAquarium(openWindowType == WindowType.ControlsLayer);
    }

    public override void OnResume()
    {
        base.OnResume();
        WakeAquarium(true);
    }

    protected override IEnumerator<Wait> OnRecycle()
    {
        yield return Wait.NextFrame;
    }

    /// <summary>There is nothing behind home but the end of the game.</summary>
    protected override void OnClickBack() =>
        UIManager.Inst.TryOpenWnd(WindowType.ConfirmWnd, UIManager.Inst.MiddleLayer, new ConfirmData { onClickCertain = Host.Quit });

    protected override void OnDestroy()
    {
        base.OnDestroy();
        LockUI(false);
    }

    static void WakeAquarium(bool isAwake)
    {
        if (GameBgLayer.Inst is { } home) home.m_pFishDecLayer.m_bDismiss = !isAwake;
    }

    static void OnClickMergeBtn()
    {
        if (!Shell.inst.LockHomeUI) Shell.inst.GoToMerge();
    }

    /// <summary>The way to the board breathes while nobody presses it.</summary>
    void OnPointer(bool isReleased)
    {
        mMergeBtnSeq?.Kill();
        mMergeBtn.Node.Scale = Vector2.One;
        if (isReleased) mMergeBtnSeq = mMergeBtn.Node.ScaleTo(1.1f, 0.8f).Ease(Ease.Linear).Loop(Tween.Endless, LoopMode.Yoyo);
    }
}
