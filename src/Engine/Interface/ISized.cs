namespace Tarnmere.Engine.Interface;

/// <summary>
/// A component with a preferred size for its node: a label. Rows and columns ask in every frame,
/// so cache the result until something changes.
/// </summary>
public interface ISized
{
    /// <summary>
    /// The size it wants when it may be at most so wide; infinity when it may be as wide as it likes.
    /// Null: the node's size stays as it is.
    /// </summary>
    Vector2? WantedSize(float widestWidth);
}
