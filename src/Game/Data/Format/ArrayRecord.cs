namespace Tarnmere.Game.Data.Format;

/// <summary>An array of a file; one of several dimensions lies in one row, the last index running fastest.</summary>
sealed class ArrayRecord(ArrayCode shape, int[] lengths, ValueKind kind)
{
    public ArrayCode Shape { get; } = shape;
    public int[] Lengths { get; } = lengths;

    /// <summary>What each element holds.</summary>
    public ValueKind Kind { get; } = kind;
    public object?[] Values { get; } = new object?[lengths.Aggregate(1, static (all, length) => all * length)];
    public object? Built;
}
