namespace Tarnmere.Engine.Text;

/// <summary>The two strengths of the interface's letters; thinner ones are not read over a scene.</summary>
public enum FontWeight
{
    ExtraBold,

    /// <summary>For titles, names and numbers that matter.</summary>
    Black,
}
