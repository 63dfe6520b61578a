using System.Collections;
using System.Runtime.Serialization;

namespace Tarnmere.Game.Data.Format;

/// <summary>Writes an object graph in the save format. An object that is referenced twice is written once.</summary>
sealed class GraphWriter
{
    const int RootId = 1, LibraryId = 2;

    readonly MemoryStream _bytes = new();
    readonly BinaryWriter _file;
    readonly Dictionary<object, int> _ids = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<string, int> _texts = new(StringComparer.Ordinal);

    /// <summary>The first object of each class: it holds the names of the members for all later ones.</summary>
    readonly Dictionary<(Type, int Members), int> _described = [];

    /// <summary>Objects that have an id but are not written yet. A work list, so that long chains cannot overflow the stack.</summary>
    readonly Queue<object> _waiting = new();

    int _lastId;

    /// <summary>Structs are written inline and never referenced: their ids count downwards.</summary>
    int _lastInnerId;

    public GraphWriter() => _file = new BinaryWriter(_bytes);

    /// <summary>The whole file. The buffer is valid until the next call.</summary>
    public ReadOnlySpan<byte> Write(object root)
    {
        Forget();
        Begin(RecordCode.Header, RootId);
        _file.Write(-1);
        _file.Write(1);
        _file.Write(0);
        Begin(RecordCode.Library, LibraryId);
        _file.Write(SavedName.Library);

        _ids.Add(root, RootId);
        _waiting.Enqueue(root);
        while (_waiting.TryDequeue(out var next)) WriteObject(next, _ids[next]);
        _file.Write((byte)RecordCode.End);
        return _bytes.GetBuffer().AsSpan(0, (int)_bytes.Length);
    }

    void Forget()
    {
        _bytes.SetLength(0);
        _ids.Clear();
        _texts.Clear();
        _described.Clear();
        _waiting.Clear();
        (_lastId, _lastInnerId) = (LibraryId, 0);
    }

    void WriteObject(object value, int id)
    {
        if (value is Array array) WriteArray(array, id);
        else if (value is IDictionary dictionary) WriteDictionary(dictionary, id);
        else WriteClass(value, id);
    }

    void WriteClass(object value, int id)
    {
        var type = SavedClass.Of(value.GetType());
        var members = type.Members;
        if (BeginClass(type.Type, id, members.Length))
        {
            foreach (var member in members) _file.Write(member.Name);
            foreach (var member in members) _file.Write((byte)CodeOf(member.Field.FieldType));
            foreach (var member in members) WriteDetails(member.Field.FieldType);
            if (SavedName.IsOfTheGame(type.Type)) _file.Write(LibraryId);
        }
        foreach (var member in members) WriteValue(member.Field.FieldType, member.Primitive, member.Field.GetValue(value));
    }

    /// <summary>A dictionary supplies its own serialised form.</summary>
    void WriteDictionary(IDictionary dictionary, int id)
    {
#pragma warning disable SYSLIB0050, SYSLIB0051 // The platform's own form is the one that the format asks for.
        var form = new SerializationInfo(dictionary.GetType(), new FormatterConverter());
        ((ISerializable)dictionary).GetObjectData(form, default);
#pragma warning restore SYSLIB0050, SYSLIB0051
        if (BeginClass(dictionary.GetType(), id, form.MemberCount))
        {
            foreach (var member in form) _file.Write(member.Name);
            foreach (var member in form) _file.Write((byte)CodeOf(member.Value!.GetType()));
            foreach (var member in form) WriteDetails(member.Value!.GetType());
        }
        foreach (var member in form) WriteValue(member.Value!.GetType(), PrimitiveOf(member.Value.GetType()), member.Value);
    }

    /// <summary>True when the class is met for the first time, so that its members have to be described.</summary>
    bool BeginClass(Type type, int id, int members)
    {
        if (_described.TryGetValue((type, members), out var first))
        {
            Begin(RecordCode.ClassLikeEarlier, id);
            _file.Write(first);
            return false;
        }
        _described.Add((type, members), id);
        Begin(SavedName.IsOfTheGame(type) ? RecordCode.Class : RecordCode.PlatformClass, id);
        _file.Write(SavedName.Of(type));
        _file.Write(members);
        return true;
    }

    void WriteArray(Array array, int id)
    {
        var element = array.GetType().GetElementType()!;
        var primitive = PrimitiveOf(element);
        if (array.Rank == 1 && (primitive != PrimitiveCode.None || element == typeof(string)))
        {
            Begin(primitive != PrimitiveCode.None ? RecordCode.PrimitiveArray : RecordCode.TextArray, id);
            _file.Write(array.Length);
            if (primitive != PrimitiveCode.None) _file.Write((byte)primitive);
        }
        else
        {
            Begin(RecordCode.Array, id);
            _file.Write((byte)(array.Rank > 1 ? ArrayCode.Rectangular : element.IsArray ? ArrayCode.Jagged : ArrayCode.Single));
            _file.Write(array.Rank);
            for (var i = 0; i < array.Rank; i++) _file.Write(array.GetLength(i));
            _file.Write((byte)CodeOf(element));
            WriteDetails(element);
        }
        WriteElements(array, element, primitive);
    }

    void WriteElements(Array array, Type element, PrimitiveCode primitive)
    {
        var nulls = 0;
        foreach (var value in array)
        {
            // Some readers refuse a run of nulls that crosses the rows of an array.
            if (value == null && array.Rank == 1)
            {
                nulls++;
                continue;
            }
            WriteNulls(nulls);
            nulls = 0;
            WriteValue(element, primitive, value);
        }
        WriteNulls(nulls);
    }

    void WriteNulls(int count)
    {
        if (count == 0) return;
        _file.Write((byte)(count == 1 ? RecordCode.Null : count < 256 ? RecordCode.FewNulls : RecordCode.Nulls));
        if (count >= 256) _file.Write(count);
        else if (count > 1) _file.Write((byte)count);
    }

    void WriteValue(Type declared, PrimitiveCode primitive, object? value)
    {
        if (primitive != PrimitiveCode.None) WritePrimitive(value!);
        else if (value == null) _file.Write((byte)RecordCode.Null);
        else if (value is string text) WriteText(text);
        else if (declared.IsValueType) WriteClass(value, --_lastInnerId);
        else Begin(RecordCode.Reference, IdOf(value));
    }

    int IdOf(object value)
    {
        if (_ids.TryGetValue(value, out var id)) return id;
        _ids.Add(value, ++_lastId);
        _waiting.Enqueue(value);
        return _lastId;
    }

    void WriteText(string text)
    {
        if (_texts.TryGetValue(text, out var id))
        {
            Begin(RecordCode.Reference, id);
            return;
        }
        _texts.Add(text, ++_lastId);
        Begin(RecordCode.Text, _lastId);
        _file.Write(text);
    }

    void WritePrimitive(object value)
    {
        switch (value)
        {
            case int number: _file.Write(number); break;
            case bool answer: _file.Write(answer); break;
            case float number: _file.Write(number); break;
            case double number: _file.Write(number); break;
            case DateTime time: _file.Write(time.Ticks | (long)time.Kind << 62); break;
        }
    }

    void Begin(RecordCode code, int id)
    {
        _file.Write((byte)code);
        _file.Write(id);
    }

    void WriteDetails(Type type)
    {
        switch (CodeOf(type))
        {
            case ValueCode.Primitive: _file.Write((byte)PrimitiveOf(type)); break;
            case ValueCode.PrimitiveArray: _file.Write((byte)PrimitiveOf(type.GetElementType()!)); break;
            case ValueCode.PlatformClass: _file.Write(SavedName.Of(type)); break;
            case ValueCode.Class:
                _file.Write(SavedName.Of(type));
                _file.Write(LibraryId);
                break;
        }
    }

    static ValueCode CodeOf(Type type)
    {
        if (PrimitiveOf(type) != PrimitiveCode.None) return ValueCode.Primitive;
        if (type == typeof(string)) return ValueCode.Text;
        if (type == typeof(string[])) return ValueCode.TextArray;
        if (type.IsSZArray && PrimitiveOf(type.GetElementType()!) != PrimitiveCode.None) return ValueCode.PrimitiveArray;
        return SavedName.IsOfTheGame(type) ? ValueCode.Class : ValueCode.PlatformClass;
    }

    public static PrimitiveCode PrimitiveOf(Type type)
    {
        if (type == typeof(int)) return PrimitiveCode.Int32;
        if (type == typeof(bool)) return PrimitiveCode.Boolean;
        if (type == typeof(DateTime)) return PrimitiveCode.DateTime;
        if (type == typeof(float)) return PrimitiveCode.Single;
        return type == typeof(double) ? PrimitiveCode.Double : PrimitiveCode.None;
    }
}
