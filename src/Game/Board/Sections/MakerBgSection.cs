namespace Tarnmere.Game.Board.Sections;

/// <summary>The golden ground behind a maker that holds a finished product.</summary>
public sealed class MakerBgSection : UISection
{
    public override string Path => "MakerBgSection";
    public override bool HideInMoving => true;
}
