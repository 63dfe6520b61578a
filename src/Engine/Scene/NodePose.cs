namespace Tarnmere.Engine.Scene;

/// <summary>What an animation adds to a node on top of its own place, rotation, scale and opacity.</summary>
/// <param name="Turn">Degrees, counter-clockwise.</param>
public readonly record struct NodePose(Vector2 Offset, float Turn, Vector2 Scale, float Opacity)
{
    /// <summary>The identity pose.</summary>
    public static readonly NodePose Rest = new(Vector2.Zero, 0, Vector2.One, 1);

    /// <summary>Interpolates; the turn takes the shorter way.</summary>
    public static NodePose Lerp(in NodePose from, in NodePose to, float part) => new(
        Vector2.Lerp(from.Offset, to.Offset, part), to.Turn + MathF.IEEERemainder(from.Turn - to.Turn, 360) * (1 - part),
        Vector2.Lerp(from.Scale, to.Scale, part), float.Lerp(from.Opacity, to.Opacity, part));
}
