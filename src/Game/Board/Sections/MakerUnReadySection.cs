namespace Tarnmere.Game.Board.Sections;

/// <summary>The mark on a maker that holds ingredients but has not been started.</summary>
public sealed class MakerUnReadySection : UISection
{
    public override string Path => "MakerUnReadySection";
}
