namespace Tarnmere.Engine.Interface;

/// <summary>Places its children side by side, the first one left.</summary>
public sealed class Row : Line
{
    private protected override bool IsRow => true;
}
