namespace Tarnmere.Engine.Interface;

/// <summary>Places its children below each other, the first one on top.</summary>
public sealed class Column : Line
{
    private protected override bool IsRow => false;
}
