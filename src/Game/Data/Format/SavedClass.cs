using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

#pragma warning disable SYSLIB0050 // The platform's serialiser is gone, its marks still say best what is saved.

namespace Tarnmere.Game.Data.Format;

/// <summary>
/// The layout of one class in the save files. The class itself is the only description: its fields in the order in which they
/// are declared, then the visible ones of its bases, then the private ones of its bases.
/// </summary>
/// <remarks>A class is saved when it is marked <c>[Serializable]</c>, its fields unless they are <c>[NonSerialized]</c>.</remarks>
sealed class SavedClass
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, SavedClass> Described = new();

    static readonly Lazy<Dictionary<string, Type>> OfTheGame = new(static () => typeof(SavedClass).Assembly.GetTypes()
        .Where(static t => t is { IsSerializable: true, IsNested: false, IsEnum: false, IsGenericType: false }).ToDictionary(static t => t.Name));

    readonly bool _hasConstructor;

    SavedClass(Type type)
    {
        if (!type.IsSerializable) throw new InvalidOperationException($"{type} cannot be saved; mark it [Serializable] if it shall be.");
        Type = type;
        Members = [.. MembersOf(type)];
        _hasConstructor = type.GetConstructor(Type.EmptyTypes) != null;
    }

    public Type Type { get; }

    /// <summary>An array, since every save goes through it for thousands of objects.</summary>
    public SavedMember[] Members { get; }

    /// <summary>A new object whose saved members are still to be set. What is not in the file is as its constructor leaves it.</summary>
    public object Create() => _hasConstructor ? Activator.CreateInstance(Type)! : RuntimeHelpers.GetUninitializedObject(Type);

    public static SavedClass Of(Type type) => Described.GetOrAdd(type, static t => new SavedClass(t));

    /// <summary>The class of that name if it is assignable to <paramref name="expected"/>, or null.</summary>
    public static SavedClass? Find(string name, Type expected) =>
        OfTheGame.Value.TryGetValue(name, out var type) && type.IsAssignableTo(expected) && !type.IsAbstract ? Of(type) : null;

    static IEnumerable<SavedMember> MembersOf(Type type)
    {
        foreach (var field in FieldsOf(type)) yield return new SavedMember(field.Name, field);
        for (var parent = type.BaseType; parent != null; parent = parent.BaseType)
            foreach (var field in FieldsOf(parent))
                if (!field.IsPrivate) yield return new SavedMember(field.Name, field);
        for (var parent = type.BaseType; parent != null; parent = parent.BaseType)
            foreach (var field in FieldsOf(parent))
                if (field.IsPrivate) yield return new SavedMember($"{parent.Name}+{field.Name}", field);
    }

    static IEnumerable<FieldInfo> FieldsOf(Type type) =>
        type.GetFields(Own).Where(static f => !f.IsNotSerialized).OrderBy(static f => f.MetadataToken);
}
