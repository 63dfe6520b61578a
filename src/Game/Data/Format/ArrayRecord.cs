namespace Tarnmere.Game.Data.Format;

/// <summary>An array of a file; one of several dimensions lies in one row, the last index running fastest.</summary>
sealed class ArrayRecord(int[] lengths, object?[] values)
{
    public int[] Lengths { get; } = lengths;
    public object?[] Values { get; } = values;
    public object? Built;
}
