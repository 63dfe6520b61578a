namespace Tarnmere.Engine.Drawing;

/// <summary>An axis-aligned rectangle from its lower left corner; y grows upwards.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 corner, Vector2 size) : this(corner.X, corner.Y, size.X, size.Y) { }

    public static Rect FromEdges(float left, float bottom, float right, float top) => new(left, bottom, right - left, top - bottom);

    public float Left => X;
    public float Bottom => Y;
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(X + Width, Y + Height);
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width * 0.5f, Y + Height * 0.5f);

    /// <summary>Lower and left edge belong to the rectangle, upper and right edge do not.</summary>
    public bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < Right && p.Y < Top;

    public bool Overlaps(Rect o) => X < o.Right && o.X < Right && Y < o.Top && o.Y < Top;

    public Rect Union(Rect o) =>
        FromEdges(Math.Min(X, o.X), Math.Min(Y, o.Y), Math.Max(Right, o.Right), Math.Max(Top, o.Top));

    /// <summary>The intersection; an empty rectangle when there is none.</summary>
    public Rect Intersect(Rect o)
    {
        float left = Math.Max(X, o.X), bottom = Math.Max(Y, o.Y);
        return FromEdges(left, bottom, Math.Max(left, Math.Min(Right, o.Right)), Math.Max(bottom, Math.Min(Top, o.Top)));
    }

    public Rect Grow(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    /// <summary>The axis-aligned bounds of this rectangle after a transformation.</summary>
    public Rect Transform(in Matrix3x2 m)
    {
        var a = Vector2.Transform(Min, m);
        var b = Vector2.Transform(new Vector2(Right, Y), m);
        var c = Vector2.Transform(Max, m);
        var d = Vector2.Transform(new Vector2(X, Top), m);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new Rect(min, max - min);
    }
}

/// <summary>Widths of the four edges of a nine-slice picture or of an empty margin.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public static Edges operator *(Edges e, float k) => new(e.Left * k, e.Top * k, e.Right * k, e.Bottom * k);
}
