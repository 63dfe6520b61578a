using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The clock on a resting generator.</summary>
public sealed class CDSection : UISection
{
    /// <summary>The moment of the skip animation at which the clock jumps.</summary>
    const float JumpDelay = 0.4f;

    /// <summary>While set, <see cref="SetData"/> is ignored.</summary>
    public bool ShieldInput;

    CooldownParts? _parts;
    Tween? _jump;

    public override string Path => "CDSection";

    public override void BindUI() => _parts = mTf?.Get<CooldownParts>();

    public override void AddListener()
    {
        base.AddListener();
        ShieldInput = false;
        if (_parts == null) return;
        _parts.mClock.Opacity = 1;
        _parts.mSpine.Play("idle", loop: true);
    }

    /// <summary>Fills the clock to 1 - <paramref name="v"/>.</summary>
    public void SetData(float v)
    {
        if (!ShieldInput) _parts?.fill.Fill = 1 - v;
    }

    /// <summary>The whole cool-down was skipped.</summary>
    public void KillAllCD(Action? onAnimOver) => Skip("complete", onAnimOver, () =>
    {
        _parts!.fill.Fill = 0;
        _jump = _parts.mClock.FadeTo(0, JumpDelay);
    });

    /// <summary>A part of the cool-down was skipped.</summary>
    public void KillPartofCD(Action? onAnimOver)
    {
        ShieldInput = _parts != null;
        Skip("play", onAnimOver, () => ShieldInput = false);
    }

    protected override void OnParked() => _jump?.Kill();

    void Skip(string animation, Action? onAnimOver, Action jump)
    {
        if (_parts == null) return;
        _jump?.Kill();
        _jump = _parts.Node.After(JumpDelay, jump);
        SoundManager.Inst.PlaySound(ConstData.kSound_KillCD);
        _parts.mSpine.Play(animation, ended: onAnimOver);
    }

    sealed class CooldownParts : Component
    {
        public Group mClock = null!;
        public Image fill = null!;
        public RigView mSpine = null!;
    }
}
