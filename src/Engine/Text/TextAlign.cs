namespace Tarnmere.Engine.Text;

/// <summary>Where the lines of a label stand between the left and the right edge of its node.</summary>
public enum TextAlign { Left, Center, Right }
