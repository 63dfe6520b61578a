namespace Tarnmere.Engine.Interface;

/// <summary>Calm deep water beside the column. The edge of the column fades into it, and its shade lies on the water.</summary>
static class Backdrop
{
    /// <summary>Where the colours stand, from the top of the window (0) to its foot (1).</summary>
    static readonly (float At, Color Color)[] Water =
    [
        (0, Color.Parse("#4FD3F0")), (0.3f, Color.Parse("#22A8E0")), (0.75f, Color.Parse("#0F66AE")), (1, Color.Parse("#0D4A8C")),
    ];

    static readonly Color Shade = Color.Parse("#0A2F5C");

    /// <summary>Widths as parts of the column.</summary>
    const float Fade = 0.01f, ShadeWidth = 0.12f;

    public static void Draw(Painter painter, PixelRect column, int windowWidth)
    {
        (painter.Transform, painter.Opacity, painter.Shade) = (Matrix3x2.Identity, 1, 1);
        (painter.Material, painter.Blend, painter.Clip) = (null, Blend.Normal, null);
        var (fade, shade) = (column.Width * Fade, column.Width * ShadeWidth);
        float left = column.X, right = column.X + column.Width;
        for (var i = 1; i < Water.Length; i++)
        {
            var (above, below) = (Water[i - 1], Water[i]);
            var (top, foot) = (above.At * column.Height, below.At * column.Height);
            Band(painter, 0, left, top, foot, above.Color, below.Color, 1, 1);
            Band(painter, left, left + fade, top, foot, above.Color, below.Color, 1, 0);
            Band(painter, right - fade, right, top, foot, above.Color, below.Color, 0, 1);
            Band(painter, right, windowWidth, top, foot, above.Color, below.Color, 1, 1);
        }
        // In two steps, strong at the column and long running out.
        Band(painter, left - shade, left - shade * 0.4f, 0, column.Height, Shade, Shade, 0, 0.07f);
        Band(painter, left - shade * 0.4f, left, 0, column.Height, Shade, Shade, 0.07f, 0.26f);
        Band(painter, left, left + fade, 0, column.Height, Shade, Shade, 0.26f, 0);
        Band(painter, right - fade, right, 0, column.Height, Shade, Shade, 0, 0.26f);
        Band(painter, right, right + shade * 0.4f, 0, column.Height, Shade, Shade, 0.26f, 0.07f);
        Band(painter, right + shade * 0.4f, right + shade, 0, column.Height, Shade, Shade, 0.07f, 0);
    }

    static void Band(
        Painter painter, float left, float right, float top, float bottom, Color above, Color below, float leftOpacity, float rightOpacity)
    {
        var corners = painter.Reserve(painter.White, 1);
        corners[0] = new Vertex(left, top, 0.5f, 0.5f, above.Premultiplied(leftOpacity));
        corners[1] = new Vertex(right, top, 0.5f, 0.5f, above.Premultiplied(rightOpacity));
        corners[2] = new Vertex(right, bottom, 0.5f, 0.5f, below.Premultiplied(rightOpacity));
        corners[3] = new Vertex(left, bottom, 0.5f, 0.5f, below.Premultiplied(leftOpacity));
    }
}
