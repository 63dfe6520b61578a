namespace Tarnmere.Game.Data.Format;

/// <summary>
/// Parses a save file into plain records, in time and memory bounded by its length, whatever it contains. <see cref="GraphBuilder"/> decides
/// which objects they may become.
/// </summary>
sealed class RecordReader
{
    /// <summary>The deepest nesting of records that is accepted. Ours are two deep.</summary>
    const int Deepest = 32;

    /// <summary>Limits for the members of a class and for the array elements of a file.</summary>
    const int MostMembers = 100, MostPlaces = 200_000;
    const int LongestFile = 8 << 20;

    readonly BinaryReader _file;
    readonly Dictionary<int, object> _records = new(new Scattered());
    readonly Dictionary<int, ClassLayout> _layouts = new(new Scattered());
    int _places, _depth;

    RecordReader(ReadOnlyMemory<byte> file) => _file = new BinaryReader(new MemoryStream(file.ToArray(), writable: false));

    /// <summary>All records by id, and the root's id.</summary>
    /// <exception cref="InvalidDataException">The file is damaged. Other exceptions say the same.</exception>
    public static (Dictionary<int, object> Records, int Root) Read(ReadOnlyMemory<byte> file)
    {
        if (file.Length > LongestFile) throw new InvalidDataException($"{file.Length} bytes are too many for a save.");
        var reader = new RecordReader(file);
        return (reader._records, reader.ReadAll());
    }

    int ReadAll()
    {
        if (ReadCode() != RecordCode.Header) throw new InvalidDataException("This is no save file.");
        var root = _file.ReadInt32();
        _file.ReadInt32();
        if (_file.ReadInt32() != 1 || _file.ReadInt32() != 0) throw new InvalidDataException("The file has another version of the format.");
        for (var code = ReadCode(); code != RecordCode.End; code = ReadCode()) ReadRecord(code);
        return root;
    }

    /// <summary>Skips library records: class names alone identify the types.</summary>
    RecordCode ReadCode()
    {
        while (true)
        {
            var code = (RecordCode)_file.ReadByte();
            if (code != RecordCode.Library) return code;
            _file.ReadInt32();
            _file.ReadString();
        }
    }

    object? ReadRecord(RecordCode code)
    {
        switch (code)
        {
            case RecordCode.Null: return null;
            case RecordCode.Reference: return new Reference(_file.ReadInt32());
            case RecordCode.Primitive: return ReadPrimitive((PrimitiveCode)_file.ReadByte());
        }
        var id = _file.ReadInt32();
        switch (code)
        {
            case RecordCode.Text: return Keep(id, _file.ReadString());
            case RecordCode.Class or RecordCode.PlatformClass:
                var layout = ReadLayout();
                if (code == RecordCode.Class) _file.ReadInt32();
                _layouts[id] = layout;
                return ReadObject(id, layout);
            case RecordCode.ClassLikeEarlier: return ReadObject(id, _layouts[_file.ReadInt32()]);
            case RecordCode.PrimitiveArray:
                var length = _file.ReadInt32();
                return ReadArray(id, [length], ValueCode.Primitive, (PrimitiveCode)_file.ReadByte());
            case RecordCode.ObjectArray: return ReadArray(id, [_file.ReadInt32()], ValueCode.Object, default);
            case RecordCode.TextArray: return ReadArray(id, [_file.ReadInt32()], ValueCode.Text, default);
            case RecordCode.Array: return ReadDescribedArray(id);
            default: throw new InvalidDataException($"There is no record of the kind {(byte)code}.");
        }
    }

    object Keep(int id, object record) =>
        _records.TryAdd(id, record) ? record : throw new InvalidDataException($"Two records have the number {id}.");

    ClassLayout ReadLayout()
    {
        var name = _file.ReadString();
        var count = _file.ReadInt32();
        if (count is < 0 or > MostMembers) throw new InvalidDataException($"A {name} cannot have {count} members.");
        var members = new string[count];
        var codes = new ValueCode[count];
        var primitives = new PrimitiveCode[count];
        for (var i = 0; i < count; i++) members[i] = _file.ReadString();
        for (var i = 0; i < count; i++) codes[i] = (ValueCode)_file.ReadByte();
        for (var i = 0; i < count; i++) primitives[i] = ReadDetails(codes[i]);
        return new ClassLayout(name, members, codes, primitives);
    }

    PrimitiveCode ReadDetails(ValueCode code)
    {
        switch (code)
        {
            case ValueCode.Primitive or ValueCode.PrimitiveArray: return (PrimitiveCode)_file.ReadByte();
            case ValueCode.PlatformClass: _file.ReadString(); break;
            case ValueCode.Class:
                _file.ReadString();
                _file.ReadInt32();
                break;
        }
        return PrimitiveCode.None;
    }

    ObjectRecord ReadObject(int id, ClassLayout layout)
    {
        var record = new ObjectRecord(layout);
        Keep(id, record);
        Enter();
        for (var i = 0; i < record.Values.Length; i++)
        {
            record.Values[i] = ReadValue(layout.Codes[i], layout.Primitives[i], out var repeated);
            if (repeated != 0) throw new InvalidDataException("Only arrays have places in a row.");
        }
        _depth--;
        return record;
    }

    void Enter()
    {
        if (++_depth > Deepest) throw new InvalidDataException("Too many records stand in one another.");
    }

    /// <param name="repeated">How many of the following array elements are null too.</param>
    object? ReadValue(ValueCode code, PrimitiveCode primitive, out int repeated)
    {
        repeated = 0;
        if (code == ValueCode.Primitive) return ReadPrimitive(primitive);
        var record = ReadCode();
        if (record is not (RecordCode.FewNulls or RecordCode.Nulls)) return ReadRecord(record);
        repeated = (record == RecordCode.FewNulls ? _file.ReadByte() : _file.ReadInt32()) - 1;
        return null;
    }

    object ReadPrimitive(PrimitiveCode code) => code switch
    {
        PrimitiveCode.Int32 => _file.ReadInt32(),
        PrimitiveCode.Boolean => _file.ReadBoolean(),
        PrimitiveCode.Single => _file.ReadSingle(),
        PrimitiveCode.Double => _file.ReadDouble(),
        PrimitiveCode.DateTime => ReadTime(),
        _ => throw new InvalidDataException($"No save holds simple values of the kind {(byte)code}."),
    };

    DateTime ReadTime()
    {
        var bits = _file.ReadUInt64();
        // 3 stands for a local time in the hour that comes twice in autumn.
        return new DateTime((long)(bits & ulong.MaxValue >> 2), (DateTimeKind)Math.Min(bits >> 62, 2));
    }

    ArrayRecord ReadDescribedArray(int id)
    {
        var shape = (ArrayCode)_file.ReadByte();
        var rank = _file.ReadInt32();
        if (shape > ArrayCode.Rectangular || rank is < 1 or > 2) throw new InvalidDataException("No save holds arrays of this shape.");
        var lengths = new int[rank];
        for (var i = 0; i < rank; i++) lengths[i] = _file.ReadInt32();
        var code = (ValueCode)_file.ReadByte();
        return ReadArray(id, lengths, code, ReadDetails(code));
    }

    ArrayRecord ReadArray(int id, int[] lengths, ValueCode code, PrimitiveCode primitive)
    {
        var count = lengths.Aggregate(1L, static (all, length) => all * length);
        // Runs of nulls take no room in the file, so its length alone is no limit.
        if (lengths.Min() < 0 || count > MostPlaces - _places) throw new InvalidDataException("The arrays are too long for a save.");
        _places += (int)count;
        var record = new ArrayRecord(lengths, new object?[count]);
        Keep(id, record);
        Enter();
        for (var i = 0; i < count; i++)
        {
            record.Values[i] = ReadValue(code, primitive, out var repeated);
            if (repeated < 0 || repeated >= count - i) throw new InvalidDataException("An array holds more than it has room for.");
            i += repeated;
        }
        _depth--;
        return record;
    }

    /// <summary>Scrambles ids, since crafted ones could make a plain dictionary slow.</summary>
    sealed class Scattered : IEqualityComparer<int>
    {
        public bool Equals(int x, int y) => x == y;
        public int GetHashCode(int id) => HashCode.Combine(id);
    }
}
