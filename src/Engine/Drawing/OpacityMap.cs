using System.Collections;
using System.Runtime.InteropServices;

namespace Tarnmere.Engine.Drawing;

/// <summary>Which parts of a texture let nothing shine through, in cells of a few pixels.</summary>
internal sealed class OpacityMap
{
    /// <summary>The mipmap whose pixels are the cells.</summary>
    const int Level = 2;

    readonly BitArray _isOpaque;
    readonly int _width, _height;

    /// <param name="pixels">With their mipmaps.</param>
    public OpacityMap(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var cells = MemoryMarshal.Cast<byte, uint>(pixels);
        for (var level = Math.Min(Level, Mipmaps.Count(width, height) - 1); level > 0; level--)
        {
            cells = cells[(width * height)..];
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        (_width, _height, _isOpaque) = (width, height, new BitArray(width * height));
        for (var i = 0; i < _isOpaque.Length; i++) _isOpaque[i] = cells[i] >> 24 == 255;
    }

    /// <summary>Whether a part is opaque, and a cell around it, from which filtering takes colour.</summary>
    /// <param name="uv">Left and top, right and bottom.</param>
    public bool IsOpaque(Vector4 uv)
    {
        int left = Math.Max(0, (int)(uv.X * _width) - 1), right = Math.Min(_width - 1, (int)(uv.Z * _width) + 1);
        int top = Math.Max(0, (int)(uv.Y * _height) - 1), bottom = Math.Min(_height - 1, (int)(uv.W * _height) + 1);
        for (var y = top; y <= bottom; y++)
            for (var x = left; x <= right; x++)
                if (!_isOpaque[y * _width + x]) return false;
        return true;
    }
}
