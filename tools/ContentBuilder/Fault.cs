namespace Tarnmere.ContentBuilder;

/// <summary>An error in a source file, with its location.</summary>
/// <param name="Line">1-based; 0 when the whole file is meant.</param>
public readonly record struct Fault(string File, int Line, string Message) : IComparable<Fault>
{
    public int CompareTo(Fault other)
    {
        var byFile = string.CompareOrdinal(File, other.File);
        return byFile != 0 ? byFile : Line != other.Line ? Line.CompareTo(other.Line) : string.CompareOrdinal(Message, other.Message);
    }

    public override string ToString() => $"{File}:{Math.Max(1, Line)}: {Message}";
}
