namespace Tarnmere.Engine.Text;

/// <summary>Horizontal alignment of a label's lines in its node.</summary>
public enum TextAlign { Left, Center, Right }
