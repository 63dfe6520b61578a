namespace Tarnmere.Game.Home.Glass;

// The line and the finger that show what to do.
public sealed partial class WipeGlasses
{
    Node mGuideText = null!;
    Group mGuideFinger = null!;
    Tween? mGuideTextSeq, mGuideFingerSeq, mGuideFingerShowSeq;

    void ShowGuideText()
    {
        mGuideText.MoveYTo(483, 0.5f).Ease(Ease.OutBack);
        mGuideTextSeq = mGuideText.ScaleTo(1.12f, 0.8f).Ease(Ease.InOutSine).Loop(Tween.Endless, LoopMode.Yoyo);
    }

    void KillGuideText()
    {
        mGuideTextSeq?.Kill();
        mGuideText.ScaleTo(0, 0.3f);
    }

    void ShowGuideFinger() => mGuideFingerShowSeq = Node.After(1.5f, () =>
    {
        var finger = mGuideFinger.Node;
        mGuideFinger.FadeTo(1, 0.3f);
        mGuideFingerSeq = Node.Sequence()
            .Append(finger.MoveTo(new Vector2(200, 100), 0.8f).Ease(Ease.OutSine))
            .Append(finger.MoveTo(new Vector2(-200, -100), 1.6f).Ease(Ease.InSine))
            .Append(finger.MoveTo(Vector2.Zero, 0.8f).Ease(Ease.InSine))
            .Loop();
    });

    void KillGuideFinger()
    {
        if (mGuideFingerShowSeq == null) return;
        mGuideFingerShowSeq.Kill();
        mGuideFingerShowSeq = null;
        mGuideFingerSeq?.Kill();
        mGuideFinger.KillTweens();
        mGuideFinger.FadeTo(0, 0.3f);
    }
}
