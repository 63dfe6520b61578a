namespace Tarnmere.Engine.Interface;

/// <summary>A picture in its node's rectangle. A picture with margins keeps them when it is stretched. Without a picture it is a plain area of its colour.</summary>
public class Image : Graphic
{
    /// <summary>The stretched part of a picture with margins is never squeezed to less than this part of itself.</summary>
    const float LeastMiddle = 0.25f;

    const int MostStrips = 6;
    const float StripHeight = 4;

    public Sprite? Picture { get; set; }

    /// <summary>Width of the margins of a stretched picture against their native width: small pieces keep round ends with less.</summary>
    public float SliceScale { get; set; } = 1;

    /// <summary>The whole picture in its own proportions, as large as fits into the node's rectangle.</summary>
    public bool KeepsProportions { get; set; }

    public FillKind FillKind { get; set; }

    /// <summary>How much of the picture is there, from 0 to 1. A bar with margins becomes shorter instead and keeps its round end.</summary>
    public float Fill { get; set; } = 1;

    /// <summary>Fills from the other side.</summary>
    public bool FillsBackwards { get; set; }

    /// <summary>Gives the node the size of the picture.</summary>
    public void UseNativeSize()
    {
        if (Picture != null) Node.Size = Picture.Size;
    }

    protected internal override Rect? DrawnArea => Node.Rect;

    protected internal override void OnDraw(Painter painter)
    {
        var area = Node.Rect;
        var fill = FillKind == FillKind.None ? 1 : Math.Clamp(Fill, 0, 1);
        if (fill == 0) return;
        var ink = painter.Ink(Color);
        if (Picture != null && KeepsProportions) area = Fit(area, Picture.Size);
        var (texture, uv) = Picture == null ? (painter.White, new Vector4(0.5f)) : (Picture.Texture, Picture.Uv);
        if (FillKind == FillKind.Ring && fill < 1) DrawRing(painter, texture, uv, area, fill, ink);
        else if (Picture != null && Picture.Border != default && !KeepsProportions) DrawSlices(painter, Picture, area, fill, ink);
        else DrawPlain(painter, texture, uv, area, fill, ink);
    }

    void DrawPlain(Painter painter, Texture texture, Vector4 uv, Rect area, float fill, uint ink)
    {
        var part = Part(area, fill);
        if (fill < 1 && area is { Width: > 0, Height: > 0 })
        {
            var (left, right) = ((part.Left - area.Left) / area.Width, (part.Right - area.Left) / area.Width);
            var (top, bottom) = ((area.Top - part.Top) / area.Height, (area.Top - part.Bottom) / area.Height);
            uv = new Vector4(float.Lerp(uv.X, uv.Z, left), float.Lerp(uv.Y, uv.W, top), float.Lerp(uv.X, uv.Z, right), float.Lerp(uv.Y, uv.W, bottom));
        }
        painter.Quad(texture, part, uv, ink);
    }

    void DrawSlices(Painter painter, Sprite picture, Rect area, float fill, uint ink)
    {
        var margins = picture.Border * SliceScale;
        var (across, down) = (margins.Left + margins.Right, margins.Top + margins.Bottom);
        if (fill < 1)
        {
            // A bar never gets shorter than its two ends.
            var ends = FillKind == FillKind.Horizontal ? across / Math.Max(area.Width, 1) : down / Math.Max(area.Height, 1);
            area = Part(area, Math.Min(1, Math.Max(fill, ends)));
        }
        var (uv, native, border) = (picture.Uv, picture.Size, picture.Border);
        // Both directions shrink alike, or round corners would turn into ellipses. The part between them keeps some room for its colours to run.
        var least = new Vector2(across + (native.X - border.Left - border.Right) * LeastMiddle, down + (native.Y - border.Top - border.Bottom) * LeastMiddle);
        margins *= Math.Min(1, Math.Min(area.Width / least.X, area.Height / least.Y));

        var (perX, perY) = ((uv.Z - uv.X) / native.X, (uv.W - uv.Y) / native.Y);
        var (left, right) = (area.Left + margins.Left, area.Right - margins.Right);
        var (top, bottom) = (area.Top - margins.Top, area.Bottom + margins.Bottom);
        var (uvLeft, uvRight) = (uv.X + border.Left * perX, uv.Z - border.Right * perX);
        var (uvTop, uvBottom) = (uv.Y + border.Top * perY, uv.W - border.Bottom * perY);

        // What is squeezed is drawn from a smaller copy of the texture, and its edges would be blurred. So the middle shows only as much as fits:
        // across one piece, since nothing changes there; downwards several from all over it, since the colours run there.
        var scale = margins.Left > 0 ? margins.Left / border.Left : 1;
        var cut = Math.Max(0, (uvRight - uvLeft - (right - left) / scale * perX) * 0.5f);
        ReadOnlySpan<Painter.Band> columns =
            [new(area.Left, left, uv.X, uvLeft), new(left, right, uvLeft + cut, uvRight - cut), new(right, area.Right, uvRight, uv.Z)];

        Span<Painter.Band> rows = stackalloc Painter.Band[MostStrips + 2];
        var shown = (top - bottom) / scale * perY / Math.Max(uvBottom - uvTop, float.Epsilon);
        var strips = shown > 0.8f ? 1 : Math.Clamp((int)((top - bottom) / StripHeight), 1, MostStrips);
        rows[0] = new Painter.Band(area.Top, top, uv.Y, uvTop);
        for (var i = 0; i < strips; i++)
        {
            var (center, half) = (float.Lerp(uvTop, uvBottom, (i + 0.5f) / strips), (uvBottom - uvTop) * (strips == 1 ? 1 : shown) * 0.5f / strips);
            rows[i + 1] = new Painter.Band(float.Lerp(top, bottom, (float)i / strips), float.Lerp(top, bottom, (i + 1f) / strips), center - half, center + half);
        }
        rows[strips + 1] = new Painter.Band(bottom, area.Bottom, uvBottom, uv.W);
        painter.Slices(picture.Texture, columns, rows[..(strips + 2)], ink);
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

    /// <summary>Where the ring fill stands on the edge, as fractions of the rectangle from its lower left corner.</summary>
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
