namespace Tarnmere.Engine.References;

/// <summary>
/// Declares what a column of a table or a value in a layout refers to. The content builder follows all of them in one pass
/// and refuses what does not exist.
/// </summary>
/// <remarks>In a list every entry is a reference. A pair ("300109=2") refers with its first part unless said otherwise.</remarks>
public abstract class ReferenceAttribute : Attribute
{
    /// <summary>Which part of a pair is the reference: 0 or 1.</summary>
    public int Part { get; init; }
}
