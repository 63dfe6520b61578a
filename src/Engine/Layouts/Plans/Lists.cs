using System.Collections;
using System.Collections.Concurrent;

namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>Makes the arrays and lists that layouts fill.</summary>
internal static class Lists
{
    static readonly ConcurrentDictionary<Type, Type> ListTypes = new();

    /// <param name="type">An array, List, IList or IReadOnlyList.</param>
    public static object Make(Type type, int count, Func<int, object?> entry)
    {
        IList list;
        if (type.IsArray)
        {
            list = Array.CreateInstance(type.GetElementType()!, count);
            for (var i = 0; i < count; i++) list[i] = entry(i);
            return list;
        }
        list = (IList)Activator.CreateInstance(ListTypes.GetOrAdd(type, static t => typeof(List<>).MakeGenericType(t.GetGenericArguments())))!;
        for (var i = 0; i < count; i++) list.Add(entry(i));
        return list;
    }
}
