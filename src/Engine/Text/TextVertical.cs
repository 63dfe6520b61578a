namespace Tarnmere.Engine.Text;

/// <summary>Vertical alignment of a label's lines in its node.</summary>
public enum TextVertical { Top, Middle, Bottom }
