namespace Tarnmere.Engine.Text;

/// <summary>One line of a broken text: glyphs from <paramref name="First"/> up to but not including <paramref name="End"/>.</summary>
/// <param name="Width">In canvas units, without the spaces at its end.</param>
internal readonly record struct TextLine(int First, int End, float Width);
