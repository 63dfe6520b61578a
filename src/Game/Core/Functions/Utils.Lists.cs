namespace Tarnmere.Game.Core;

public static partial class Utils
{
    /// <summary>Adds what is not yet there, each value once.</summary>
    public static void AddRangeDistinct<T>(List<T>? list, List<T>? more)
    {
        if (list == null || more == null) return;
        foreach (var value in more)
            if (!list.Contains(value)) list.Add(value);
    }

    public static bool Contains(int[]? ids, int id) => ids != null && Array.IndexOf(ids, id) >= 0;

    /// <summary>Converts a number from a table or a save. An undefined number is logged and becomes 0.</summary>
    public static T ToEnum<T>(int number) where T : struct, Enum
    {
        var value = (T)Enum.ToObject(typeof(T), number);
        if (Enum.IsDefined(value)) return value;
        Log.Error($"UnKnowEnumType: {typeof(T)} typeid:{number} !!!!!return defaultEnum: {default(T)} !!!!!");
        return default;
    }

    // A list as a stack, whose last entry lies on top.

    public static T? Peek<T>(List<T>? stack) where T : class => stack is { Count: > 0 } ? stack[^1] : null;

    public static T? Pop<T>(List<T>? stack) where T : class
    {
        var top = Peek(stack);
        if (top != null) stack!.RemoveAt(stack.Count - 1);
        return top;
    }

    public static void Push<T>(List<T>? stack, T entry) where T : class => stack?.Add(entry);
}
