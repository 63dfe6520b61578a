namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>One component of an element with what the layout sets on it.</summary>
internal sealed class ComponentPlan
{
    public required Type Type { get; init; }
    public required int Number { get; init; }
    public required Place Place { get; init; }
    public List<Setting> Settings { get; } = [];

    /// <summary>Members that elements of the layout fill by their names.</summary>
    public List<Member> Bound { get; } = [];

    public void Build(Node node, Copy copy)
    {
        var component = (Component)Activator.CreateInstance(Type, nonPublic: true)!;
        copy.Components[Number] = component;
        node.Add(component);
        foreach (var setting in Settings)
            if (!setting.Value.IsLate) setting.Apply(component, component, copy);
    }

    /// <summary>Resolves references to other elements, once all of them exist.</summary>
    public void Connect(Copy copy)
    {
        foreach (var setting in Settings)
            if (setting.Value.IsLate) setting.Apply(copy.Components[Number], copy.Components[Number], copy);
    }
}
