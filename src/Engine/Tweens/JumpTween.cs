namespace Tarnmere.Engine.Tweens;

/// <summary>Moves to a position over one or more arcs.</summary>
sealed class JumpTween(Node node, Channel place, Vector2 aim, float height, int jumps, float seconds)
    : ValueTween(node, node, place, new Vector4(aim, 0, 0), seconds)
{
    private protected override Vector4 Offset(float progress, Vector4 way)
    {
        var offset = way * progress;
        if (progress is <= 0 or >= 1) return offset;
        var part = progress * jumps % 1;
        offset.Y += height * 4 * part * (1 - part);
        return offset;
    }
}
