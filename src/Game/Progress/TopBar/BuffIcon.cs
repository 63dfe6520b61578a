using Tarnmere.Engine.Text;
using Tarnmere.Game.App;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Buttons;

namespace Tarnmere.Game.Progress.TopBar;

/// <summary>A running buff with the time that it has left. It has no size while its buff does not run.</summary>
public sealed class BuffIcon : Component
{
    const float Seconds = 0.4f;

    bool isRunning;

    public AttrType mBuffType;
    public ButtonExtension mBtn = null!;

    /// <summary>Null on the energy counter, which shows the countdown itself.</summary>
    public Label? mLeftTime;

    /// <summary>Whether its buff runs. Every change is published for the items on the board.</summary>
    public bool IsBuffRunning
    {
        get => isRunning;
        set
        {
            if (isRunning == value) return;
            isRunning = value;
            if (value) Start();
            else End();
        }
    }

    TimeSpan Left => PlayerDataManager.Inst.GetBuffOverTime(mBuffType) - Time.Now;

    /// <summary>The buff has begun: the icon grows, and its neighbours make way.</summary>
    public void Show()
    {
        IsBuffRunning = true;
        Node.KillTweens();
        Node.Scale = new Vector2(0.4f);
        Node.ScaleTo(1, Seconds).Ease(Ease.OutBack);
        if (mBuffType == AttrType.FreeEnergy) UIManager.Inst.GetTopUIPart(AttrType.energy)?.Shake();
    }

    public void Hide()
    {
        Node.KillTweens();
        Node.ScaleTo(0, Seconds).Ease(Ease.InBack);
    }

    protected override void OnCreate()
    {
        Own(mBtn.Clicked.Listen(() => UIManager.Inst.OpenWnd(WindowType.UseBuffWnd, UIManager.Inst.MiddleLayer, mBuffType)));
        if (!PlayerDataManager.Inst.IsInBuff(mBuffType)) return;
        Node.Scale = Vector2.One;
        IsBuffRunning = true;
    }

    protected override void OnDestroy() => StopClock();

    void Start()
    {
        TimerMgr.Inst.m_pClockTimer += UpdateLeftTime;
        UpdateLeftTime();
        MessageCenter.Inst.PublishMessage(MessageType.AddBuff, (int)mBuffType);
        if (Shell.inst.CurScene == SceneType.Merge) SoundManager.Inst.PlaySound(ConstData.kSoundPath_NoCDBuff);
    }

    void End()
    {
        StopClock();
        MessageCenter.Inst.PublishMessage(MessageType.RemoveBuff, (int)mBuffType);
        Hide();
        PlayerDataManager.Inst.ClearBuff(mBuffType);
    }

    void StopClock()
    {
        if (!TimerMgr.IsSingleEmpty) TimerMgr.Inst.m_pClockTimer -= UpdateLeftTime;
    }

    void UpdateLeftTime()
    {
        if (Left > TimeSpan.Zero) mLeftTime?.SetTime(Left.TotalSeconds);
        else IsBuffRunning = false;
    }
}
