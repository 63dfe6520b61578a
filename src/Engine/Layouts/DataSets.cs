using System.Reflection;

namespace Tarnmere.Engine.Layouts;

/// <summary>Finds and calls the data sets of a window's classes.</summary>
public static class DataSets
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    public static IReadOnlyList<string> NamesIn(Node root) => [.. In(root).Select(s => s.Name).Distinct()];

    /// <summary>Calls the static methods of a set, or those that need the window.</summary>
    public static void Fill(Node root, string name, bool isStanding)
    {
        foreach (var (component, method, set) in In(root))
            if (set == name && method.IsStatic != isStanding) method.Invoke(method.IsStatic ? null : component, null);
    }

    static IEnumerable<(Component Component, MethodInfo Method, string Name)> In(Node root)
    {
        var components = new List<Component>();
        root.CollectBelow(components, withInactive: true);
        return
            from component in components
            from method in component.GetType().GetMethods(All)
            let set = method.GetCustomAttribute<DataSetAttribute>()
            where set != null
            select (component, method, set.Name);
    }
}
