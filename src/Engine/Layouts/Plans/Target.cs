namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>The value for a field: exactly one of the three is set.</summary>
internal readonly record struct Target(int? Node, int? Component, Template? Template)
{
    public object In(Copy copy) =>
        Template ?? (Component is { } component ? copy.Components[component] : (object)copy.Nodes[Node!.Value]);
}
