namespace Tarnmere.Engine.Interface;

/// <summary>
/// A picture in its node's rectangle. A picture with margins keeps them when it is stretched. Without a picture it is a plain area of its
/// colour; plain white is the default, which means an icon that has not loaded yet, and nothing is drawn.
/// </summary>
public class Image : Graphic
{
    public Sprite? Picture { get; set; }

    /// <summary>Scale of the nine-slice margins: small pieces need less to keep round ends.</summary>
    public float SliceScale { get; set; } = 1;

    /// <summary>Fits the whole picture into the node's rectangle, preserving its aspect ratio.</summary>
    public bool KeepsProportions { get; set; }

    public FillKind FillKind { get; set; }

    /// <summary>How much of the picture is shown, from 0 to 1. A bar with margins becomes shorter instead and keeps its round end.</summary>
    public float Fill { get; set; } = 1;

    /// <summary>Fills from the other side.</summary>
    public bool FillsBackwards { get; set; }

    /// <summary>Gives the node the size of the picture.</summary>
    public void UseNativeSize()
    {
        if (Picture != null) Node.Size = Picture.Size;
    }

    protected internal override Rect? DrawnArea => Node.Rect;

    protected internal override bool IsOpaque => Color.A >= 1 && FillKind == FillKind.None && !KeepsProportions
        && (Picture == null ? Color != Color.White : Picture.Texture.IsOpaque);

    /// <summary>All of an opaque picture, or the middle of a nine-slice one: the panel of a window.</summary>
    internal override Rect? OpaquePart
    {
        get
        {
            if (IsOpaque) return Node.Rect;
            if (Color.A < 1 || FillKind != FillKind.None || KeepsProportions || Picture is not { Texture.Opacity: { } opacity } picture) return null;
            var (border, uv) = (picture.Border, picture.Uv);
            var perUnit = new Vector2(uv.Z - uv.X, uv.W - uv.Y) / picture.Size;
            var middle = uv + new Vector4(border.Left * perUnit.X, border.Top * perUnit.Y, -border.Right * perUnit.X, -border.Bottom * perUnit.Y);
            var (area, edges) = (Node.Rect, border * SliceScale);
            var part = Rect.FromEdges(area.Left + edges.Left, area.Bottom + edges.Bottom, area.Right - edges.Right, area.Top - edges.Top);
            return border != default && part is { Width: > 0, Height: > 0 } && opacity.IsOpaque(middle) ? part : null;
        }
    }

    protected internal override void OnDraw(Painter painter)
    {
        var area = Node.Rect;
        var fill = FillKind == FillKind.None ? 1 : Math.Clamp(Fill, 0, 1);
        if (fill == 0 || Picture == null && Color == Color.White) return;
        var ink = painter.Ink(Color);
        // The mask of a covered window is clear, and as large as the screen.
        if (ink == 0 && Material == null) return;
        if (Picture != null && KeepsProportions) area = Fit(area, Picture.Size);
        var (texture, uv) = Picture == null ? (painter.White, new Vector4(0.5f)) : (Picture.Texture, Picture.Uv);
        if (FillKind == FillKind.Ring && fill < 1) DrawRing(painter, texture, uv, area, fill, ink);
        else if (Picture != null && Picture.Border != default && !KeepsProportions)
            StretchedPicture.Draw(painter, Picture, Shorten(area, fill, Picture.Border * SliceScale), SliceScale, ink);
        else DrawPlain(painter, texture, uv, area, fill, ink);
    }

    void DrawPlain(Painter painter, Texture texture, Vector4 uv, Rect area, float fill, uint ink)
    {
        var part = Part(area, fill);
        if (fill < 1 && area is { Width: > 0, Height: > 0 })
        {
            var (left, right) = ((part.Left - area.Left) / area.Width, (part.Right - area.Left) / area.Width);
            var (top, bottom) = ((area.Top - part.Top) / area.Height, (area.Top - part.Bottom) / area.Height);
            uv = new Vector4(
                float.Lerp(uv.X, uv.Z, left), float.Lerp(uv.Y, uv.W, top), float.Lerp(uv.X, uv.Z, right), float.Lerp(uv.Y, uv.W, bottom));
        }
        painter.Quad(texture, part, uv, ink);
    }

    /// <summary>The part of a bar that is shown: never shorter than its two ends, which would no longer be round.</summary>
    Rect Shorten(Rect area, float fill, Edges ends)
    {
        if (fill >= 1) return area;
        var least = FillKind == FillKind.Horizontal ? (ends.Left + ends.Right) / area.Width : (ends.Top + ends.Bottom) / area.Height;
        return Part(area, Math.Clamp(least, fill, 1));
    }

    void DrawRing(Painter painter, Texture texture, Vector4 uv, Rect area, float fill, uint ink)
    {
        // Triangles from the centre to the edge, cut at the corners.
        for (var from = 0f; from < fill;)
        {
            var to = Math.Min(fill, from < 0.125f ? 0.125f : from < 0.375f ? 0.375f : from < 0.625f ? 0.625f : from < 0.875f ? 0.875f : 1);
            painter.Triangle(texture, uv, area, new Vector2(0.5f), EdgePoint(from), EdgePoint(to), ink);
            from = to;
        }
    }

    /// <summary>Where the ring fill meets the edge, as fractions of the rectangle from its lower left corner.</summary>
    Vector2 EdgePoint(float turn)
    {
        var (x, y) = MathF.SinCos(turn * 2 * MathF.PI);
        if (FillsBackwards) x = -x;
        return new Vector2(x, y) * 0.5f / Math.Max(Math.Abs(x), Math.Abs(y)) + new Vector2(0.5f);
    }

    Rect Part(Rect area, float fill) => FillKind switch
    {
        FillKind.Horizontal when FillsBackwards => area with { X = area.Right - area.Width * fill, Width = area.Width * fill },
        FillKind.Horizontal => area with { Width = area.Width * fill },
        FillKind.Vertical when FillsBackwards => area with { Y = area.Top - area.Height * fill, Height = area.Height * fill },
        FillKind.Vertical => area with { Height = area.Height * fill },
        _ => area,
    };

    static Rect Fit(Rect area, Vector2 native)
    {
        var size = native * Math.Min(area.Width / native.X, area.Height / native.Y);
        return new Rect(area.Center - size * 0.5f, size);
    }
}
