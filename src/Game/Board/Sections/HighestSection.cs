namespace Tarnmere.Game.Board.Sections;

/// <summary>The badge on the last level of a line.</summary>
public sealed class HighestSection : UISection
{
    public override string Path => "HighestSection";
}
