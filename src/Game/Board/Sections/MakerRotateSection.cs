namespace Tarnmere.Game.Board.Sections;

/// <summary>The gear on a maker, which turns while it works.</summary>
public sealed class MakerRotateSection : UISection
{
    const float RotateTime = 1.6f;

    Node? mImage;
    Tween? mRotationSeq;

    public override string Path => "MakerRotateSection";

    public override void BindUI() => mImage = mTf?.Get<GearParts>()?.mImage;

    public void Working(bool on)
    {
        mRotationSeq?.Kill();
        if (on) mRotationSeq = mImage?.TurnBy(360, RotateTime).Ease(Ease.Linear).Loop();
        else mImage?.Rotation = 0;
    }

    protected override void OnParked() => Working(false);

    sealed class GearParts : Component
    {
        public Node mImage = null!;
    }
}
