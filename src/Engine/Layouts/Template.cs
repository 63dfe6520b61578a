using Tarnmere.Engine.Layouts.Plans;

namespace Tarnmere.Engine.Layouts;

/// <summary>
/// A layout from which copies are made: a window, a list cell, a scene. A copy is built detached and attached last, so its
/// components are created with all their fields filled. The format is described in README.md beside this file.
/// </summary>
public sealed class Template
{
    internal Template(string address, Plan plan) => (Address, Plan) = (address, plan);

    /// <summary>Where the layout comes from.</summary>
    public string Address { get; }

    internal Plan Plan { get; }

    /// <summary>Makes a copy under a parent. Without one it stays detached; attach it with <see cref="Node.SetParent"/>.</summary>
    public Node Create(Node? parent = null)
    {
        var root = Plan.Build(Host.Current);
        if (parent != null) root.SetParent(parent, keepPlace: false);
        return root;
    }

    /// <summary>Makes a copy and returns the component of this class on its root.</summary>
    public T Create<T>(Node? parent = null) where T : class
    {
        var root = Create(parent);
        return root.Get<T>() ?? throw new InvalidOperationException($"{Address} has no {typeof(T).Name} on its root; add script=\"{typeof(T).Name}\".");
    }
}
