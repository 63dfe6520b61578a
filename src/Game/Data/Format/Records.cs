namespace Tarnmere.Game.Data.Format;

/// <summary>A class as a file describes it.</summary>
sealed record ClassLayout(string Name, string[] Members, ValueCode[] Codes, PrimitiveCode[] Primitives);

/// <summary>An object of a file. Its values are null, simple values, texts, further records and <see cref="Reference"/>s.</summary>
sealed class ObjectRecord(ClassLayout layout)
{
    public ClassLayout Layout { get; } = layout;
    public object?[] Values { get; } = new object?[layout.Members.Length];

    /// <summary>The object that the game got for it.</summary>
    public object? Built;

    public object? this[string member] => Array.IndexOf(Layout.Members, member) is >= 0 and var place
        ? Values[place]
        : throw new InvalidDataException($"A {Layout.Name} has no \"{member}\".");
}

/// <summary>An array of a file; one of several dimensions lies in one row, the last index running fastest.</summary>
sealed class ArrayRecord(int[] lengths, object?[] values)
{
    public int[] Lengths { get; } = lengths;
    public object?[] Values { get; } = values;
    public object? Built;
}

/// <summary>Stands for a record that is written elsewhere in the file.</summary>
sealed record Reference(int Id);
