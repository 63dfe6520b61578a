namespace Tarnmere.Engine.Physics;

/// <summary>An oriented box on the canvas: its centre and two half-axes.</summary>
readonly record struct Box(Vector2 Center, Vector2 Right, Vector2 Up)
{
    /// <summary>Boxes that only graze each other do not touch.</summary>
    const float Graze = 0.01f;

    public static Box Of(Node node, Vector2 size, Vector2 offset)
    {
        var world = node.World;
        return new Box(Vector2.Transform(offset, world),
            Vector2.TransformNormal(new Vector2(size.X / 2, 0), world), Vector2.TransformNormal(new Vector2(0, size.Y / 2), world));
    }

    /// <summary>Whether it has no area, as below a node that is scaled to nothing.</summary>
    public bool IsEmpty => MathF.Abs(Right.X * Up.Y - Right.Y * Up.X) < 1e-4f;

    /// <summary>Half the size of its axis-aligned bounds.</summary>
    Vector2 Extent => Vector2.Abs(Right) + Vector2.Abs(Up);

    public Box Grow(float by) => this with { Right = Right * (1 + by / Right.Length()), Up = Up * (1 + by / Up.Length()) };

    /// <summary>Swept test: whether this box hits another one while it moves, and at which fraction of the move.</summary>
    public bool Meets(in Box other, Vector2 way, out float part)
    {
        part = 0;
        // Hot: most boxes are far away.
        var reach = Extent + other.Extent + Vector2.Abs(way) * 0.5f;
        var apart = Vector2.Abs(other.Center - Center - way * 0.5f);
        if (apart.X > reach.X || apart.Y > reach.Y) return false;

        float enter = 0, leave = 1;
        // Separating axis test.
        if (!Shared(other, way, Right, ref enter, ref leave) || !Shared(other, way, Up, ref enter, ref leave)
            || !Shared(other, way, other.Right, ref enter, ref leave) || !Shared(other, way, other.Up, ref enter, ref leave)) return false;
        part = enter;
        return true;
    }

    bool Shared(in Box other, Vector2 way, Vector2 side, ref float enter, ref float leave)
    {
        var across = Vector2.Normalize(new Vector2(-side.Y, side.X));
        var reach = MathF.Abs(Vector2.Dot(Right, across)) + MathF.Abs(Vector2.Dot(Up, across))
            + MathF.Abs(Vector2.Dot(other.Right, across)) + MathF.Abs(Vector2.Dot(other.Up, across)) - Graze;
        var distance = Vector2.Dot(other.Center - Center, across);
        var step = Vector2.Dot(way, across);
        if (MathF.Abs(step) < 1e-6f) return MathF.Abs(distance) < reach;
        float first = (distance - reach) / step, last = (distance + reach) / step;
        if (first > last) (first, last) = (last, first);
        enter = Math.Max(enter, first);
        leave = Math.Min(leave, last);
        return enter <= leave;
    }
}
