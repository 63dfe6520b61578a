namespace Tarnmere.Engine.Text;

/// <summary>The two font weights of the interface; thinner ones are not legible over a scene.</summary>
public enum FontWeight
{
    ExtraBold,

    /// <summary>For titles, names and numbers that matter.</summary>
    Black,
}
