using Tarnmere.Game.Core.Services;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.App.Logo;

/// <summary>The first window of every start: the title, and a bar that fills while the game is read.</summary>
public sealed class LogoWnd : BaseWindow, IMessage
{
    const float AllFillLength = 522, FirstFill = 100, FillWhileReading = 0.7f;

    Node mTitleTf = null!, mSliderTf = null!, mFill = null!;

    protected override string OpenAudioPath => "";

    public void OnReceive(MessageType type, MessageData? data)
    {
        if (type == MessageType.LogoEnterGame) StartTask(DoProgress());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        MessageCenter.Inst.AddListener(MessageType.LogoEnterGame, this);
    }

    protected override void OnDestroy()
    {
        MessageCenter.Inst.RemoveListener(MessageType.LogoEnterGame, this);
        base.OnDestroy();
    }

    protected override void OnInit()
    {
        base.OnInit();
        Place();
        Shell.inst.CheckCDN();
    }

    /// <summary>In a higher window title and bar stand farther from the edges.</summary>
    void Place()
    {
        var more = Host.Canvas.Size.Y - 1280;
        mTitleTf.AnchoredPosition = new Vector2(0, Math.Min(more * -0.41f - 208, -177));
        mSliderTf.AnchoredPosition = new Vector2(0, Math.Max(more * 0.134f + 115, 114));
    }

    IEnumerator<Wait> DoProgress()
    {
        Shell.inst.StartInit();
        mFill.Width = FirstFill;
        yield return Wait.For(mFill.WidthTo(AllFillLength * FillWhileReading, 0.7f));
        yield return Wait.Until(static () => Shell.inst.LoadHomeOver);
        yield return Wait.For(mFill.WidthTo(AllFillLength, 0.3f));
        StartTask(CloseAsync());
    }

    IEnumerator<Wait> CloseAsync()
    {
        Shell.OpenHomeWnd(isFromLogo: true);
        yield return Wait.Seconds(0.1f);
        yield return Wait.EndOfFrame;
        UIManager.Inst.CloseWndWithOutAnim(WindowType.LogoWnd);
        QVADHelper.InitAd();
    }
}
