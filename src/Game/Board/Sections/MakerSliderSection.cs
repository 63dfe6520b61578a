namespace Tarnmere.Game.Board.Sections;

/// <summary>The progress bar of a working maker.</summary>
public sealed class MakerSliderSection : UISection
{
    const float minSliderLength = 12;

    SliderParts? _parts;

    public override string Path => "MakerSliderSection";

    public override void BindUI() => _parts = mTf?.Get<SliderParts>();

    public override void AddListener()
    {
        base.AddListener();
        SetData(0);
    }

    /// <param name="progress">From 0 to 1.</param>
    public void SetData(float progress) => _parts?.mFill.Width = Math.Max(_parts.mFillBg.Width * Math.Min(progress, 1), minSliderLength);

    sealed class SliderParts : Component
    {
        public Node mFillBg = null!, mFill = null!;
    }
}
