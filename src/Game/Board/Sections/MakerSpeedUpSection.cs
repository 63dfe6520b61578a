using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The effect on a maker whose making is sped up or cancelled.</summary>
public sealed class MakerSpeedUpSection : UISection
{
    RigView? mSpine;

    public override string Path => "MakerSpeedUpSection";

    public override void BindUI() => mSpine = mTf?.Get<RigParts>()?.mSpine;

    public void Play(Action? onAnimOver)
    {
        SoundManager.Inst.PlaySound(ConstData.kSound_KillCD);
        PlayOnce("sl", onAnimOver);
    }

    public void PlayRevert(Action? onAnimOver) => PlayOnce("mbjs", onAnimOver);

    protected override void OnParked() => mSpine?.Clear();

    void PlayOnce(string animation, Action? onAnimOver)
    {
        // The item ignores taps until this callback runs.
        if (mSpine == null) onAnimOver?.Invoke();
        mSpine?.Restart();
        mSpine?.Play(animation, ended: onAnimOver);
    }
}
