using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Common;

/// <summary>A window that only celebrates. Once its parts have scaled in, a tap anywhere or the back key dismisses it.</summary>
public abstract class CelebrationWnd : BaseWindow
{
    TapToContinue mContinueTxt = null!;
    bool _canClose;

    /// <summary>From the first frame until the window accepts a close.</summary>
    protected virtual float ShowSeconds => 0.4f;

    protected override void OnInit() => StartTask(DoShowAnim());

    protected sealed override void OnCloseWnd()
    {
        if (!_canClose) return;
        _canClose = false;
        mContinueTxt.Hide();
        Dismiss();
    }

    /// <summary>Called once; has to close the window.</summary>
    protected virtual void Dismiss() => UIManager.Inst.CloseWnd(Type);

    IEnumerator<Wait> DoShowAnim()
    {
        yield return Wait.Seconds(ShowSeconds);
        yield return Wait.Until(() => !InOpenning);
        _canClose = true;
        mContinueTxt.WaitForTap(OnCloseWnd);
    }
}
