namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>What a field gets: exactly one of the three.</summary>
internal readonly record struct Target(int? Node, int? Component, Template? Template)
{
    public object In(Copy copy) =>
        Template ?? (Component is { } component ? copy.Components[component] : (object)copy.Nodes[Node!.Value]);
}
