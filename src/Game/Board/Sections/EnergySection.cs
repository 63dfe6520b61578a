namespace Tarnmere.Game.Board.Sections;

/// <summary>The bolt on an item whose use costs energy. Its rigs run by themselves, and rest while the section is parked.</summary>
public sealed class EnergySection : UISection
{
    public override string Path => "EnergySection";
}
