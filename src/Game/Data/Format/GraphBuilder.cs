using System.Collections;
using System.Reflection;

namespace Tarnmere.Game.Data.Format;

/// <summary>
/// Builds the game's objects from the records of a file. The declared type of each member limits what is accepted, so a file can name no class
/// that the game does not save there.
/// </summary>
sealed class GraphBuilder
{
    /// <summary>
    /// Limits for all collections together and for one dictionary: many collections can share one long array, and crafted keys can make a
    /// dictionary slow.
    /// </summary>
    const int MostPlaces = 200_000, MostEntries = 5000;

    int _places;

    /// <summary>Objects whose members are still to be set. A work list, so that long chains cannot overflow the stack.</summary>
    readonly Queue<(ObjectRecord Record, SavedClass Type)> _unfilled = new();

    public T BuildRoot<T>(ObjectRecord root) where T : class
    {
        var result = (T)BuildClass(root, typeof(T));
        while (_unfilled.TryDequeue(out var next)) Fill(next.Record.Built!, next.Record, next.Type);
        return result;
    }

    object? Build(object? value, NullabilityInfo kind)
    {
        var type = kind.Type;
        return value switch
        {
            null => BuildNull(kind),
            ArrayRecord array when type.IsArray => array.Built = BuildOnce(array.Built, type) ?? BuildArray(array, kind),
            ObjectRecord record when type.IsGenericType => record.Built = BuildOnce(record.Built, type) ?? BuildCollection(record, kind),
            ObjectRecord record => BuildClass(record, type),
            _ when value.GetType() == type => value,
            _ => throw new InvalidDataException($"The file holds a {value.GetType().Name} in place of a {type}."),
        };
    }

    /// <summary>Missing strings and collections become empty ones, unless the member is nullable.</summary>
    static object? BuildNull(NullabilityInfo kind)
    {
        var type = Nullable.GetUnderlyingType(kind.Type) ?? kind.Type;
        if (type.IsValueType) return Activator.CreateInstance(type);
        if (kind.ReadState != NullabilityState.NotNull) return null;
        if (type == typeof(string)) return "";
        if (type.IsGenericType) return Activator.CreateInstance(type);
        if (type.IsDefined(typeof(DefaultWhenMissingAttribute))) return Activator.CreateInstance(type);
        throw new InvalidDataException($"The file lacks a {type}.");
    }

    /// <summary>The object already built for a record, shared by all references to it.</summary>
    static object? BuildOnce(object? built, Type type) =>
        built == null || type.IsInstanceOfType(built) ? built : throw new InvalidDataException($"The file holds a {built.GetType()} in place of a {type}.");

    object BuildClass(ObjectRecord record, Type expected)
    {
        if (BuildOnce(record.Built, expected) is { } shared) return shared;
        var name = record.Layout.Name;
        var type = name == expected.Name && !expected.IsAbstract ? SavedClass.Of(expected) : SavedClass.Find(name, expected);
        if (type == null) throw new InvalidDataException($"The file holds a {name} in place of a {expected}.");
        var result = type.Create();
        if (type.Type.IsValueType)
        {
            Fill(result, record, type);
            return result;
        }
        record.Built = result;
        _unfilled.Enqueue((record, type));
        return result;
    }

    void Fill(object target, ObjectRecord record, SavedClass type)
    {
        var layout = record.Layout;
        var found = 0;
        foreach (var member in type.Members)
        {
            var place = Array.IndexOf(layout.Members, member.Name);
            if (place >= 0) found++;
            // A member added after the file was written keeps the value of a new object.
            else if (!member.IsEssential && member.Field.GetValue(target) != null) continue;
            var value = place < 0 ? null : record.Values[place];
            if (value == null && member.IsEssential) throw new InvalidDataException($"The file lacks {layout.Name}.{member.Name}.");
            member.Field.SetValue(target, Build(value, member.Kind));
        }
        if (found == layout.Members.Length && layout.Name == type.Layout.Name) return;
        // Members are never renamed or removed: an unknown one beside a missing one is damage.
        if (found < type.Members.Length) throw new InvalidDataException($"The file has members of a {layout.Name} that the game does not know.");
        if (!type.Type.IsValueType) NewerObject.Keep(target, record, type);
    }

    Array BuildArray(ArrayRecord record, NullabilityInfo kind)
    {
        if (record.Lengths.Length != kind.Type.GetArrayRank()) throw new InvalidDataException($"The file holds another array in place of a {kind.Type}.");
        Take(record.Values.Length);
        var result = Array.CreateInstance(kind.Type.GetElementType()!, record.Lengths);
        var place = new int[record.Lengths.Length];
        foreach (var value in record.Values)
        {
            result.SetValue(Build(value, kind.ElementType!), place);
            for (var i = place.Length - 1; i >= 0 && ++place[i] == record.Lengths[i]; i--) place[i] = 0;
        }
        return result;
    }

    /// <summary>Collections are recognised by their members, whatever type name the writer gave them.</summary>
    object BuildCollection(ObjectRecord record, NullabilityInfo kind)
    {
        var definition = kind.Type.GetGenericTypeDefinition();
        if (definition == typeof(Dictionary<,>)) return BuildDictionary(record, kind);
        var isQueue = definition == typeof(Queue<>);
        var places = ArrayOf(record[definition == typeof(List<>) ? "_items" : "_array"]);
        var size = (int)record["_size"]!;
        var head = isQueue ? (int)record["_head"]! : 0;
        if (size < 0 || size > places.Length || head < 0 || head > places.Length) throw new InvalidDataException("A collection of the file has a wrong size.");

        Take(size);
        var element = kind.GenericTypeArguments[0];
        var values = Array.CreateInstance(element.Type, size);
        for (var i = 0; i < size; i++) values.SetValue(Build(places[(head + i) % places.Length], element), i);
        return Activator.CreateInstance(kind.Type, [values])!;
    }

    IDictionary BuildDictionary(ObjectRecord record, NullabilityInfo kind)
    {
        var result = (IDictionary)Activator.CreateInstance(kind.Type)!;
        // A dictionary that never held anything lacks this member.
        if (!record.Layout.Members.Contains("KeyValuePairs")) return result;
        var entries = ArrayOf(record["KeyValuePairs"]);
        Take(entries.Length);
        if (entries.Length > MostEntries) throw new InvalidDataException($"{entries.Length} entries are too many for a dictionary.");
        foreach (var value in entries)
        {
            var pair = value as ObjectRecord ?? throw new InvalidDataException("A dictionary of the file lacks an entry.");
            result[Build(pair["key"], kind.GenericTypeArguments[0])!] = Build(pair["value"], kind.GenericTypeArguments[1]);
        }
        return result;
    }

    void Take(int places)
    {
        if ((_places += places) > MostPlaces) throw new InvalidDataException("The collections are too long for a save.");
    }

    object?[] ArrayOf(object? value) =>
        value is ArrayRecord array ? array.Values : throw new InvalidDataException("A collection of the file lacks its array.");
}
