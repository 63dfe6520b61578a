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

    static readonly ConcurrentDictionary<Type, SavedClass> Described = new(), AsBase = new();

    static readonly Lazy<ILookup<string, Type>> OfTheGame = new(static () => typeof(SavedClass).Assembly.GetTypes()
        .Where(static t => !t.IsNested).ToLookup(static t => t.Name));

    readonly bool _hasConstructor;

    /// <param name="isBase">Names the members as a class that is derived from this one does.</param>
    SavedClass(Type type, bool isBase)
    {
        if (!type.IsSerializable) throw new InvalidOperationException($"{type} cannot be saved; mark it [Serializable] if it shall be.");
        Type = type;
        Members = [.. isBase ? InheritedFrom(type) : FieldsOf(type).Select(static f => new SavedMember(f.Name, f)).Concat(InheritedFrom(type.BaseType))];
        Layout = new ClassLayout(SavedName.Of(type), SavedName.IsOfTheGame(type),
            [.. Members.Select(static m => m.Name)], [.. Members.Select(static m => ValueKind.Of(m.Field.FieldType))]);
        _hasConstructor = type.GetConstructor(Type.EmptyTypes) != null;
    }

    public Type Type { get; }

    /// <summary>An array, since every save goes through it for thousands of objects.</summary>
    public SavedMember[] Members { get; }
    public ClassLayout Layout { get; }

    /// <summary>A new object whose saved members are still to be set. What is not in the file is as its constructor leaves it.</summary>
    public object Create() => _hasConstructor ? Activator.CreateInstance(Type)! : RuntimeHelpers.GetUninitializedObject(Type);

    public static SavedClass Of(Type type) => Described.GetOrAdd(type, static t => new SavedClass(t, isBase: false));

    /// <summary>
    /// The class of that name if it is assignable to <paramref name="expected"/>, or null. A name that the game does not know belongs to a class
    /// that a newer version has derived from the expected one.
    /// </summary>
    public static SavedClass? Find(string name, Type expected)
    {
        if (!OfTheGame.Value.Contains(name))
            return expected is { IsClass: true, IsAbstract: false } ? AsBase.GetOrAdd(expected, static t => new SavedClass(t, isBase: true)) : null;
        var type = OfTheGame.Value[name].FirstOrDefault(t => t is { IsSerializable: true, IsAbstract: false } && t.IsAssignableTo(expected));
        return type == null ? null : Of(type);
    }

    /// <summary>The members that a class derived from this one has from it.</summary>
    static IEnumerable<SavedMember> InheritedFrom(Type? type)
    {
        for (var parent = type; parent != null; parent = parent.BaseType)
            foreach (var field in FieldsOf(parent))
                if (!field.IsPrivate) yield return new SavedMember(field.Name, field);
        for (var parent = type; parent != null; parent = parent.BaseType)
            foreach (var field in FieldsOf(parent))
                if (field.IsPrivate) yield return new SavedMember($"{parent.Name}+{field.Name}", field);
    }

    static IEnumerable<FieldInfo> FieldsOf(Type type) =>
        type.GetFields(Own).Where(static f => !f.IsNotSerialized).OrderBy(static f => f.MetadataToken);
}
