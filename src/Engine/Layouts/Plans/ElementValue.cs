namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>An element of the same layout, named by the attribute.</summary>
internal sealed class ElementValue : Value
{
    /// <summary>Null when there is no such element, which has been reported.</summary>
    public Target? Target { get; set; }

    public override bool IsLate => true;
    public override object? Get(Component owner, Copy copy) => Target?.In(copy);
}
