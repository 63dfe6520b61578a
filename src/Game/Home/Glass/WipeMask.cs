namespace Tarnmere.Game.Home.Glass;

/// <summary>
/// Which parts of the glass are wiped. The grid has a fixed size and is stretched over the screen, so a resize loses nothing.
/// </summary>
sealed class WipeMask
{
    const int Width = 256, Height = 480, MaxPixels = Width * Height;

    static readonly uint Wiped = new Color(1, 0, 0, 1).Premultiplied();

    readonly PixelPicture mTexture;
    int DrawPixels;

    /// <param name="picture">Covers the glass. It becomes white where the glass is fogged and red where it is wiped.</param>
    public WipeMask(PixelPicture picture)
    {
        mTexture = picture;
        picture.Reset(Width, Height, Color.White);
    }

    /// <summary>From 0 to 1.</summary>
    public float WipedPart => (float)DrawPixels / MaxPixels;

    /// <summary>Wipes all that an elliptic brush covers on its way between two points, however far apart they are.</summary>
    /// <param name="from">In the picture's own space, like <paramref name="to"/>.</param>
    /// <param name="to">The end of the stroke.</param>
    /// <param name="brush">Half the width and half the height of the brush, in canvas units.</param>
    public void Draw(Vector2 from, Vector2 to, Vector2 brush)
    {
        var size = new Vector2(Width, Height);
        var radius = brush * size / mTexture.Node.Size;
        var (start, end) = (mTexture.PixelAt(from), mTexture.PixelAt(to));
        var min = Vector2.Clamp(Vector2.Min(start, end) - radius, Vector2.Zero, size);
        var max = Vector2.Clamp(Vector2.Max(start, end) + radius + Vector2.One, Vector2.Zero, size);
        var (left, top, right, bottom) = ((int)min.X, (int)min.Y, (int)max.X, (int)max.Y);
        // Measured in radii the brush is a unit circle.
        var stroke = (end - start) / radius;
        var length = Math.Max(stroke.LengthSquared(), 1e-6f);
        for (var y = top; y < bottom; y++)
        {
            var row = mTexture.Row(y);
            for (var x = left; x < right; x++)
            {
                var point = (new Vector2(x + 0.5f, y + 0.5f) - start) / radius;
                var nearest = stroke * Math.Clamp(Vector2.Dot(point, stroke) / length, 0, 1);
                if (row[x] == Wiped || Vector2.DistanceSquared(point, nearest) > 1) continue;
                row[x] = Wiped;
                DrawPixels++;
            }
        }
        mTexture.Changed(new PixelRect(left, top, right - left, bottom - top));
    }
}
