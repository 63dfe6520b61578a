namespace Tarnmere.Engine.Interface;

/// <summary>Draws a nine-slice picture: its margins keep their width while the part between them is stretched.</summary>
static class StretchedPicture
{
    /// <summary>The middle is never squeezed below this fraction of its size; the margins shrink instead.</summary>
    const float LeastMiddle = 0.25f;

    const int MostStrips = 6;
    const float StripHeight = 4;

    public static void Draw(Painter painter, Sprite picture, Rect area, float marginScale, uint ink)
    {
        var (border, size, uv) = (picture.Border, picture.Size, picture.Uv);
        var scale = Math.Max(0.001f, marginScale * Fit(border * marginScale, size, area.Size));
        var margins = border * scale;
        var (left, right) = (area.Left + margins.Left, area.Right - margins.Right);
        var (top, bottom) = (area.Top - margins.Top, area.Bottom + margins.Bottom);
        var (perX, perY) = ((uv.Z - uv.X) / size.X, (uv.W - uv.Y) / size.Y);
        var (uvLeft, uvRight) = (uv.X + border.Left * perX, uv.Z - border.Right * perX);
        var (uvTop, uvBottom) = (uv.Y + border.Top * perY, uv.W - border.Bottom * perY);

        // Squeezed, the middle would be drawn from a smaller copy of the texture, with blurred edges. Nothing changes in it from left to right,
        // so it shows only as much as fits.
        var cut = Math.Max(0, (uvRight - uvLeft - (right - left) / scale * perX) * 0.5f);
        ReadOnlySpan<Painter.Band> columns =
            [new(area.Left, left, uv.X, uvLeft), new(left, right, uvLeft + cut, uvRight - cut), new(right, area.Right, uvRight, uv.Z)];

        Span<Painter.Band> rows = stackalloc Painter.Band[MostStrips + 2];
        var strips = CutIntoStrips(rows[1..^1], top, bottom, uvTop, uvBottom, (top - bottom) / scale * perY);
        rows[0] = new Painter.Band(area.Top, top, uv.Y, uvTop);
        rows[strips + 1] = new Painter.Band(bottom, area.Bottom, uvBottom, uv.W);
        painter.Slices(picture.Texture, columns, rows[..(strips + 2)], ink);
    }

    /// <summary>How much the margins shrink, 1 for not at all. Both directions alike, or round corners would turn into ellipses.</summary>
    static float Fit(Edges margins, Vector2 size, Vector2 area)
    {
        var taken = new Vector2(margins.Left + margins.Right, margins.Top + margins.Bottom);
        var needed = taken + Vector2.Max(Vector2.Zero, size - taken) * LeastMiddle;
        return Math.Min(1, Math.Min(area.X / needed.X, area.Y / needed.Y));
    }

    /// <summary>
    /// The picture has a vertical gradient, so a strongly squeezed middle is sampled in several bands from its whole height.
    /// Returns how many there are.
    /// </summary>
    static int CutIntoStrips(Span<Painter.Band> strips, float top, float bottom, float uvTop, float uvBottom, float uvShown)
    {
        var isSqueezed = uvShown < 0.8f * (uvBottom - uvTop);
        var count = isSqueezed ? Math.Clamp((int)((top - bottom) / StripHeight), 1, strips.Length) : 1;
        var half = (isSqueezed ? uvShown : uvBottom - uvTop) * 0.5f / count;
        for (var i = 0; i < count; i++)
        {
            var middle = float.Lerp(uvTop, uvBottom, (i + 0.5f) / count);
            var (from, to) = (float.Lerp(top, bottom, (float)i / count), float.Lerp(top, bottom, (i + 1f) / count));
            strips[i] = new Painter.Band(from, to, middle - half, middle + half);
        }
        return count;
    }
}
