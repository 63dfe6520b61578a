using Tarnmere.Engine.Interface;

namespace Tarnmere.Engine.Animation;

/// <summary>A ribbon with soft edges along the recent path of its node; it narrows and fades towards its tail.</summary>
public sealed class Trail : Graphic
{
    /// <summary>Canvas units that the node must move before another point is recorded.</summary>
    const float ShortestStep = 2;

    /// <summary>The fraction of the width that has full opacity.</summary>
    const float Core = 0.4f;

    // On the canvas, oldest first.
    readonly List<(Vector2 Place, double Time)> _points = [];

    /// <summary>Seconds that a point of the ribbon lasts.</summary>
    public float Seconds { get; set; } = 0.3f;

    /// <summary>Width at the head, in the node's own units.</summary>
    public float Thickness { get; set; } = 36;

    /// <summary>The colour at the tail; null for that of the head.</summary>
    public Color? EndColor { get; set; }

    /// <summary>Removes the ribbon, as disabling does. Call it after putting the node somewhere else, or the jump is drawn.</summary>
    public void Clear() => _points.Clear();

    protected override void OnDisable() => Clear();

    protected internal override void OnAnimate()
    {
        var (place, now) = (Node.WorldPosition, Time.SinceStart);
        // One expired point stays as the tip of the tail.
        while (_points.Count > 1 && now - _points[1].Time >= Seconds) _points.RemoveAt(0);
        if (_points.Count == 0 || Vector2.Distance(_points[^1].Place, place) >= ShortestStep) _points.Add((place, now));
    }

    protected internal override void OnDraw(Painter painter)
    {
        var world = Node.World;
        if (_points.Count < 2 || !Matrix3x2.Invert(world, out var toNode)) return;
        var toPixels = toNode * painter.Transform;
        var halfWidth = Thickness * 0.5f * MathF.Sqrt(Math.Abs(world.GetDeterminant()));
        var from = SectionAt(0, halfWidth, toPixels, painter);
        for (var i = 1; i < _points.Count; i++)
        {
            var to = SectionAt(i, halfWidth, toPixels, painter);
            Join(painter, from, to);
            from = to;
        }
        DrawCap(painter, from, Vector2.TransformNormal(_points[^1].Place - _points[^2].Place, toPixels));
    }

    /// <summary>Rounds the head off: a fan whose rings continue the ribbon's core and soft edge.</summary>
    static void DrawCap(Painter painter, in Section head, Vector2 heading)
    {
        const int Steps = 6;
        var ahead = new Vector2(head.Across.Y, -head.Across.X);
        if (Vector2.Dot(ahead, heading) < 0) ahead = -ahead;
        var from = head;
        for (var i = 1; i <= Steps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / Steps);
            var to = head with { Across = head.Across * cos + ahead * sin };
            Band(painter, from, to, 0, Core);
            Band(painter, from, to, Core, 1);
            from = to;
        }
    }

    static void Join(Painter painter, in Section from, in Section to)
    {
        Band(painter, from, to, -1, -Core);
        Band(painter, from, to, -Core, Core);
        Band(painter, from, to, Core, 1);
    }

    /// <summary>A cut across the ribbon in pixels of the target: its centre, and the vector from there to one edge.</summary>
    readonly record struct Section(Vector2 Centre, Vector2 Across, uint Ink)
    {
        /// <param name="side">From -1 to 1; the edges are transparent.</param>
        public Vertex At(float side) => new(Centre.X + Across.X * side, Centre.Y + Across.Y * side, 0.5f, 0.5f, Math.Abs(side) < 1 ? Ink : 0);
    }

    Section SectionAt(int index, float halfWidth, in Matrix3x2 toPixels, Painter painter)
    {
        var along = _points[Math.Min(index + 1, _points.Count - 1)].Place - _points[Math.Max(index - 1, 0)].Place;
        var life = Math.Clamp(1 - (float)(Time.SinceStart - _points[index].Time) / Seconds, 0, 1);
        var across = along == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(-along.Y, along.X)) * halfWidth * life;
        var color = Color.Lerp(EndColor ?? Color, Color, life);
        return new Section(
            Vector2.Transform(_points[index].Place, toPixels), Vector2.TransformNormal(across, toPixels), painter.Ink(color.WithAlpha(color.A * life)));
    }

    static void Band(Painter painter, in Section from, in Section to, float left, float right)
    {
        var corners = painter.Reserve(painter.White, 1);
        (corners[0], corners[1], corners[2], corners[3]) = (from.At(left), from.At(right), to.At(right), to.At(left));
    }
}
