using System.Collections.Concurrent;

namespace Tarnmere.Game.Data.Format;

/// <summary>The names of types in the save files: plain ones for the game's own, full ones for those of the platform.</summary>
static class SavedName
{
    /// <summary>Stands for the module that holds the game's classes.</summary>
    public const string Library = "Tarnmere.Game";

    const string Platform = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    static readonly ConcurrentDictionary<Type, string> Cache = new();

    // Hot: every collection of every save.
    public static string Of(Type type) => Cache.GetOrAdd(type, Compose);

    public static bool IsOfTheGame(Type type) => (type.IsArray ? type.GetElementType()! : type).Assembly == typeof(SavedName).Assembly;

    static string Compose(Type type)
    {
        if (type.IsArray) return $"{Of(type.GetElementType()!)}[{new string(',', type.GetArrayRank() - 1)}]";
        if (IsOfTheGame(type)) return type.Name;
        if (!type.IsGenericType) return type.FullName!;
        return $"{type.GetGenericTypeDefinition().FullName}[{string.Join(',', type.GetGenericArguments().Select(static t => $"[{Of(t)}, {LibraryOf(t)}]"))}]";
    }

    static string LibraryOf(Type type) => IsOfTheGame(type) ? Library : Platform;
}
