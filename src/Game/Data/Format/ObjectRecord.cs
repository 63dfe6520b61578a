namespace Tarnmere.Game.Data.Format;

/// <summary>An object of a file. Its values are null, simple values, texts and further records.</summary>
/// <param name="isInline">A struct: it is written where it is used.</param>
sealed class ObjectRecord(ClassLayout layout, bool isInline = false)
{
    public ClassLayout Layout { get; } = layout;
    public bool IsInline { get; } = isInline;
    public object?[] Values { get; } = new object?[layout.Members.Length];

    /// <summary>The object built from this record.</summary>
    public object? Built;

    public object? this[string member] => Array.IndexOf(Layout.Members, member) is >= 0 and var place
        ? Values[place]
        : throw new InvalidDataException($"A {Layout.Name} has no \"{member}\".");
}
