using DIvaru;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The ice on a cell, with the item that thaws it.</summary>
public sealed class SlotFreezeSection : UISection
{
    /// <summary>The ice grows once the crate or sand above it has broken.</summary>
    const float AppearDelay = 0.5f;
    const float AppearTime = 0.2f, IconFadeTime = 1;

    readonly Nudge mTipSeq = new();
    IceParts? _parts;
    Tween? _appearing, _wobble, _tipWobble;

    public override string Path => "SlotFreezeSection";
    public DynamicImage? mIcon => _parts?.mIcon;
    protected internal override bool HasExit => _parts != null;

    public override void BindUI() => _parts = mTf?.Get<IceParts>();

    public override void AddListener()
    {
        base.AddListener();
        UndoExit();
    }

    public override void Show()
    {
        base.Show();
        if (mTf == null) return;
        _appearing?.Kill();
        mTf.Scale = Vector2.Zero;
        _appearing = mTf.ScaleTo(1, AppearTime).Delay(AppearDelay);
    }

    public void SetData(int id)
    {
        _parts?.mIcon.SetImage(id);
        _parts?.mLight.SetImage(id);
    }

    public void OnClick()
    {
        StopWobble();
        _wobble = _parts?.mBody.PunchTurn(6, 0.35f);
    }

    /// <summary>Nudges twice towards the item that would thaw it.</summary>
    public void OnShowTip(Vector2 dir)
    {
        if (_parts == null || mTf == null) return;
        StopWobble();
        if (_tipWobble?.TryReplay() != true) _tipWobble = _parts.mBody.PunchScale(0.08f, Nudge.Seconds, swings: 4);
        _wobble = _tipWobble;
        mTipSeq.Play(mTf, dir);
    }

    public void StopTipping() => mTipSeq.Stop();

    protected override void PlayExit(Action ended)
    {
        if (_parts == null) return;
        StopTipping();
        _appearing?.Complete();
        LiftAboveNeighbours();
        _parts.mLight.Enabled = false;
        foreach (var layer in _parts.mIce) layer.Enabled = false;
        _parts.mSpine.Node.Active = true;
        _parts.mIcon.FadeTo(0, IconFadeTime);
        _parts.mSpine.Play("mb_play", ended: ended);
    }

    protected override void UndoExit()
    {
        if (_parts == null) return;
        _parts.mIcon.KillTweens();
        _parts.mIcon.Color = ConstData.kFreezeColor;
        _parts.mSpine.Clear();
        _parts.mSpine.Node.Active = false;
        _parts.mLight.Enabled = true;
        foreach (var layer in _parts.mIce) layer.Enabled = true;
    }

    protected override void OnParked()
    {
        StopTipping();
        StopWobble();
        _appearing?.Kill();
        _parts?.mIcon.OnRecycle();
        _parts?.mLight.OnRecycle();
    }

    void StopWobble()
    {
        if (_wobble is { IsRunning: true }) _wobble.Complete();
    }

    sealed class IceParts : Component
    {
        public Node mBody = null!;
        public DynamicImage mIcon = null!, mLight = null!;
        public Image[] mIce = null!;
        public RigView mSpine = null!;
    }
}
