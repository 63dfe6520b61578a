namespace Tarnmere.Game.Board.Sections;

/// <summary>The ground behind a generator or maker while a buff spares it the waiting.</summary>
public sealed class BuffDownSection : ShrinkingSection
{
    public override string Path => "BuffDownSection";

    public override void AddListener()
    {
        base.AddListener();
        if (mTf == null) return;
        mTf.Scale = Vector2.Zero;
        mTf.MoveToFirst();
        ScaleTo(1);
    }
}
