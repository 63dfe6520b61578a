using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts.Plans;

namespace Tarnmere.Engine.Layouts;

/// <summary>
/// A layout from which copies are made: a window, a list cell, a scene. A copy is built apart and attached last, so its
/// components are created with all their fields filled. How layouts are written stands in README.md beside this file.
/// </summary>
public sealed class Template
{
    readonly Func<Plan> _makePlan;
    Plan? _plan;
    Preloading? _preloaded;

    internal Template(string address, Element written, Func<Plan> makePlan) => (Address, Written, _makePlan) = (address, written, makePlan);

    /// <summary>Where the layout comes from.</summary>
    public string Address { get; }

    /// <summary>The file's elements, before pieces are put in place.</summary>
    internal Element Written { get; }

    internal Plan Plan => _plan ??= _makePlan();

    /// <summary>Makes a copy under a parent. Without one it stays apart; attach it with <see cref="Node.SetParent"/>.</summary>
    public Node Create(Node? parent = null)
    {
        var root = Plan.Build(Host.Current);
        if (parent != null) root.SetParent(parent, keepPlace: false);
        return root;
    }

    /// <summary>Makes a copy and answers the component of this class on its root.</summary>
    public T Create<T>(Node? parent = null) where T : class
    {
        var root = Create(parent);
        return root.Get<T>() ?? throw new InvalidOperationException($"{Address} has no {typeof(T).Name} on its root; add script=\"{typeof(T).Name}\".");
    }

    /// <summary>
    /// Loads in the background what the layout names, so that the first copy costs the frame little. The assets stay
    /// as long as the template.
    /// </summary>
    public IEnding Preload() => _preloaded ??= new Preloading(Host.Current.Assets, Plan);

    /// <summary>Gives back what <see cref="Preload"/> has loaded.</summary>
    internal void Unload()
    {
        _preloaded?.Dispose();
        _preloaded = null;
    }
}
