namespace Tarnmere.Engine.Interface;

/// <summary>Darkens its whole rectangle except for one hole, and decides which clicks go through it.</summary>
public class HoleMask : Graphic
{
    /// <summary>Pixels of the picture of one corner: clear inside a quarter of a circle, full outside.</summary>
    const int CornerPixels = 64;

    static readonly Holder<Sprite> CornerHolder = new(MakeCorner);

    public HoleMask() => TakesPointer = true;

    /// <summary>The rectangle left free. Move it and change its size as you like; without one, or with one of no size, the mask is whole.</summary>
    public Node? Hole { get; set; }

    /// <summary>Radius of the hole's corners, at most half of its shorter side.</summary>
    public float CornerRadius { get; set; } = 24;

    /// <summary>The mask takes the clicks inside the hole too. Off: they reach what lies there.</summary>
    public bool TakesHole { get; set; }

    protected internal override Rect? DrawnArea => Node.Rect;

    /// <summary>The hole in the mask's own space; null when there is none.</summary>
    protected Rect? HoleArea => Hole is { Exists: true } hole && hole.BoundsIn(Node) is { Width: > 0, Height: > 0 } area ? area : null;

    protected internal override bool IsHit(Vector2 point) =>
        base.IsHit(point) && (TakesHole || HoleArea is not { } hole || !hole.Contains(point));

    protected internal override void OnDraw(Painter painter)
    {
        var area = Node.Rect;
        if (HoleArea is not { } wanted || !wanted.Overlaps(area))
        {
            painter.Solid(area, Color);
            return;
        }
        var hole = wanted.Intersect(area);
        var (ink, plain) = (painter.Ink(Color), new Vector4(0.5f));
        painter.Quad(painter.White, Rect.FromEdges(area.Left, hole.Top, area.Right, area.Top), plain, ink);
        painter.Quad(painter.White, Rect.FromEdges(area.Left, area.Bottom, area.Right, hole.Bottom), plain, ink);
        painter.Quad(painter.White, Rect.FromEdges(area.Left, hole.Bottom, hole.Left, hole.Top), plain, ink);
        painter.Quad(painter.White, Rect.FromEdges(hole.Right, hole.Bottom, area.Right, hole.Top), plain, ink);

        var radius = Math.Min(CornerRadius, Math.Min(hole.Width, hole.Height) * 0.5f);
        if (radius <= 0) return;
        var corner = CornerHolder.Value;
        var (texture, uv) = (corner.Texture, corner.Uv);
        // The picture shows the upper left corner; the others are its mirror images.
        painter.Quad(texture, new Rect(hole.Left, hole.Top - radius, radius, radius), uv, ink);
        painter.Quad(texture, new Rect(hole.Right - radius, hole.Top - radius, radius, radius), new Vector4(uv.Z, uv.Y, uv.X, uv.W), ink);
        painter.Quad(texture, new Rect(hole.Right - radius, hole.Bottom, radius, radius), new Vector4(uv.Z, uv.W, uv.X, uv.Y), ink);
        painter.Quad(texture, new Rect(hole.Left, hole.Bottom, radius, radius), new Vector4(uv.X, uv.W, uv.Z, uv.Y), ink);
    }

    static Sprite MakeCorner()
    {
        var pixels = new byte[CornerPixels * CornerPixels * 4];
        for (var y = 0; y < CornerPixels; y++)
        for (var x = 0; x < CornerPixels; x++)
        {
            var beyond = Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f), new Vector2(CornerPixels)) - CornerPixels;
            var opacity = (byte)(Math.Clamp(beyond + 0.5f, 0, 1) * 255);
            pixels.AsSpan((y * CornerPixels + x) * 4, 4).Fill(opacity);
        }
        var texture = Host.Current.Backend.Graphics.Create(CornerPixels, CornerPixels, pixels, mipmaps: true);
        texture.Name = "corner of a hole";
        return new Sprite(texture, 0, 0, CornerPixels, CornerPixels, new Vector2(CornerPixels));
    }
}
