using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The bubble around a locked item, with the time until it bursts.</summary>
public sealed class BubbleSection : UISection
{
    const float FadeTime = 0.4f;

    BubbleParts? _parts;

    public override string Path => "BubbleSection";
    protected internal override bool HasExit => _parts != null;

    public override void BindUI() => _parts = mTf?.Get<BubbleParts>();

    public override void AddListener()
    {
        base.AddListener();
        _parts?.mTimeGroup.Opacity = 0;
        BlowUp();
    }

    public void SetTime(string text) => _parts?.mTimeTxt.Text = text;

    /// <summary>Shows minutes and seconds without allocating.</summary>
    public void SetTime(double secondsLeft) => _parts?.mTimeTxt.SetTime(secondsLeft);

    protected override void PlayExit(Action ended)
    {
        FadeTimeTo(0);
        SoundManager.Inst.PlaySound(ConstData.kOpenBubbleSoundPath);
        _parts?.mBubbleSpine.Play("pp_end", ended: ended);
    }

    protected override void UndoExit() => BlowUp();

    void BlowUp()
    {
        if (_parts == null) return;
        FadeTimeTo(1);
        _parts.mBubbleSpine.Restart();
        _parts.mBubbleSpine.Play("pp_play");
        _parts.mBubbleSpine.Queue("pp_loop", loop: true);
    }

    void FadeTimeTo(float opacity)
    {
        _parts?.mTimeGroup.KillTweens();
        _parts?.mTimeGroup.FadeTo(opacity, FadeTime);
    }

    sealed class BubbleParts : Component
    {
        public RigView mBubbleSpine = null!;
        public Label mTimeTxt = null!;
        public Group mTimeGroup = null!;
    }
}
