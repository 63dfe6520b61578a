namespace Tarnmere.Game.Board.Sections;

/// <summary>The tick on an item that an order asks for.</summary>
public sealed class CheckSection : UISection
{
    public override string Path => "CheckSection";
}
