namespace Tarnmere.Engine.Text;

/// <summary>Where the lines of a label stand between the upper and the lower edge of its node.</summary>
public enum TextVertical { Top, Middle, Bottom }
