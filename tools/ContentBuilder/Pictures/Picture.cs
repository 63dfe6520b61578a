using System.Numerics;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Drawing;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>A drawn picture.</summary>
/// <param name="Pixels">Four bytes each (red, green, blue, opacity), multiplied by their opacity, first row at the top.</param>
/// <param name="Size">Native size in canvas units.</param>
internal sealed record Picture(int Width, int Height, byte[] Pixels, Vector2 Size, Edges Border)
{
    /// <summary>Cuts the empty edges off; the picture becomes as large as what is drawn.</summary>
    public Picture Trim()
    {
        int left = Width, right = 0, top = Height, bottom = 0;
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                if (Pixels[(y * Width + x) * 4 + 3] == 0) continue;
                (left, right, top, bottom) = (Math.Min(left, x), Math.Max(right, x + 1), Math.Min(top, y), Math.Max(bottom, y + 1));
            }
        if (right == 0) throw new ContentFault(0, "the picture is empty.");
        int width = right - left, height = bottom - top;
        var pixels = new byte[width * height * 4];
        for (var y = 0; y < height; y++) Pixels.AsSpan(((top + y) * Width + left) * 4, width * 4).CopyTo(pixels.AsSpan(y * width * 4));
        return new Picture(width, height, pixels, new Vector2(width, height) * (Size.X / Width), Border);
    }
}
