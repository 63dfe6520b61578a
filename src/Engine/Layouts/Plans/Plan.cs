namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>A fully resolved layout; instantiating it needs no further look-ups.</summary>
internal sealed class Plan(NodePlan root, int nodeCount, int componentCount, IReadOnlyList<Binding> bindings, IReadOnlyList<ComponentPlan> lateComponents)
{
    public NodePlan Root { get; } = root;
    public IReadOnlyList<Binding> Bindings { get; } = bindings;

    /// <summary>Makes a copy without a parent.</summary>
    public Node Build(Host host)
    {
        var copy = new Copy(host, new Node[nodeCount], new Component[componentCount]);
        var root = Root.Build(null, copy);
        foreach (var binding in Bindings) binding.Apply(copy);
        foreach (var component in lateComponents) component.Connect(copy);
        return root;
    }

    /// <summary>Everything that copies ask for, those of the templates inside included.</summary>
    public IReadOnlyList<string> AssetAddresses()
    {
        var assets = new List<AssetValue>();
        foreach (var component in AllComponents())
            foreach (var setting in component.Settings) setting.Value.CollectAssets(assets);
        return [.. assets.Select(static a => a.Address).Distinct()];
    }

    /// <summary>The components of all elements, those of the templates inside included.</summary>
    public IEnumerable<ComponentPlan> AllComponents() => AllNodes().SelectMany(static n => n.Components);

    /// <summary>All elements, those of the templates inside included.</summary>
    public IEnumerable<NodePlan> AllNodes() =>
        NodesBelow(Root).Concat(Bindings.SelectMany(static b => b.Targets).SelectMany(static t => t.Template?.Plan.AllNodes() ?? []));

    static IEnumerable<NodePlan> NodesBelow(NodePlan node) => node.Children.SelectMany(NodesBelow).Prepend(node);
}
