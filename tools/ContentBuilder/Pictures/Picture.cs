using System.Numerics;
using Tarnmere.Engine.Drawing;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>A drawn picture.</summary>
/// <param name="Pixels">Premultiplied RGBA, four bytes each, first row at the top.</param>
/// <param name="Size">Native size in canvas units.</param>
internal sealed record Picture(int Width, int Height, byte[] Pixels, Vector2 Size, Edges Border)
{
    /// <summary>The smallest rectangle with everything that is drawn; of no size for an empty picture.</summary>
    public PixelRect DrawnArea
    {
        get
        {
            int left = Width, right = 0, top = Height, bottom = 0;
            for (var y = 0; y < Height; y++)
                for (var x = 0; x < Width; x++)
                {
                    if (Pixels[(y * Width + x) * 4 + 3] == 0) continue;
                    (left, right, top, bottom) = (Math.Min(left, x), Math.Max(right, x + 1), Math.Min(top, y), Math.Max(bottom, y + 1));
                }
            return right == 0 ? default : new PixelRect(left, top, right - left, bottom - top);
        }
    }

    /// <summary>A part as a picture of its own.</summary>
    public Picture Crop(PixelRect area)
    {
        var pixels = new byte[area.Width * area.Height * 4];
        for (var y = 0; y < area.Height; y++)
            Pixels.AsSpan(((area.Y + y) * Width + area.X) * 4, area.Width * 4).CopyTo(pixels.AsSpan(y * area.Width * 4));
        return new Picture(area.Width, area.Height, pixels, new Vector2(area.Width, area.Height) * (Size.X / Width), default);
    }

    /// <summary>Takes the corners off, with soft edges.</summary>
    /// <param name="radius">In pixels.</param>
    public void RoundCorners(float radius)
    {
        var corner = (int)MathF.Ceiling(radius);
        for (var y = 0; y < corner; y++)
            for (var x = 0; x < corner; x++)
            {
                var left = Math.Clamp(radius + 0.5f - Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f), new Vector2(radius)), 0, 1);
                foreach (var row in (int[])[y, Height - 1 - y])
                    foreach (var column in (int[])[x, Width - 1 - x])
                        foreach (ref var part in Pixels.AsSpan((row * Width + column) * 4, 4)) part = (byte)(part * left);
            }
    }
}
