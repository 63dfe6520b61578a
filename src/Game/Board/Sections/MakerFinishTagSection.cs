namespace Tarnmere.Game.Board.Sections;

/// <summary>The mark on a maker that holds a finished product.</summary>
public sealed class MakerFinishTagSection : UISection
{
    public override string Path => "MakerFinishTagSection";
}
