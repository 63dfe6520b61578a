namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>One atlas page.</summary>
internal sealed class Page(int width, int height, byte[] pixels)
{
    public int Width => width;
    public int Height => height;
    public byte[] Pixels => pixels;

    /// <summary>
    /// Copies a picture in and repeats its outermost pixels around it, so that smaller mipmaps and soft edges find
    /// the picture's own colours there.
    /// </summary>
    public void Put(Picture picture, int x, int y, int margin)
    {
        for (var row = -margin; row < picture.Height + margin; row++)
        {
            var target = y + row;
            if (target < 0 || target >= height) continue;
            var source = Math.Clamp(row, 0, picture.Height - 1) * picture.Width * 4;
            picture.Pixels.AsSpan(source, picture.Width * 4).CopyTo(Pixels.AsSpan((target * width + x) * 4));
            for (var i = 1; i <= margin; i++)
            {
                if (x - i >= 0) Pixel(picture, source).CopyTo(Pixels.AsSpan((target * width + x - i) * 4));
                var right = x + picture.Width - 1 + i;
                if (right < width) Pixel(picture, source + (picture.Width - 1) * 4).CopyTo(Pixels.AsSpan((target * width + right) * 4));
            }
        }
    }

    static ReadOnlySpan<byte> Pixel(Picture picture, int at) => picture.Pixels.AsSpan(at, 4);
}
