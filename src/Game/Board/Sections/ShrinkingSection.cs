namespace Tarnmere.Game.Board.Sections;

/// <summary>A section that belongs to the resting item and leaves by shrinking.</summary>
public abstract class ShrinkingSection : UISection
{
    const float ScaleTime = 0.2f;

    Tween? _scaling;

    public override bool HideInMoving => true;
    protected internal override bool HasExit => mTf != null;

    protected override void PlayExit(Action ended) => ScaleTo(0)?.Then(ended);
    protected override void UndoExit() => _scaling?.Kill();
    protected override void OnParked() => _scaling?.Kill();

    protected Tween? ScaleTo(float scale)
    {
        _scaling?.Kill();
        return _scaling = mTf?.ScaleTo(scale, ScaleTime);
    }
}
