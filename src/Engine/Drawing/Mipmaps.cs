using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tarnmere.Engine.Drawing;

/// <summary>
/// The smaller copies of a texture, each half as wide and high as the one before, down to a single pixel. They are computed
/// outside the frame and not by the driver, which matters under software rendering.
/// </summary>
public static class Mipmaps
{
    /// <summary>How many sizes there are, the full one included.</summary>
    public static int Count(int width, int height) => int.Log2(Math.Max(width, height)) + 1;

    /// <summary>Bytes of all sizes, one after another.</summary>
    public static int Length(int width, int height)
    {
        var length = 0;
        for (var i = Count(width, height); i > 0; i--)
        {
            length += width * height * 4;
            (width, height) = Half(width, height);
        }
        return length;
    }

    /// <summary>Fills in the smaller sizes behind the full one.</summary>
    public static void Make(Span<byte> pixels, int width, int height)
    {
        var all = MemoryMarshal.Cast<byte, uint>(pixels);
        for (var i = Count(width, height); i > 1; i--)
        {
            var (halfWidth, halfHeight) = Half(width, height);
            var smaller = all[(width * height)..];
            Halve(all[..(width * height)], width, smaller);
            all = smaller;
            (width, height) = (halfWidth, halfHeight);
        }
    }

    /// <summary>Writes whole rows at half their size. An odd last row or column is dropped.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal static void Halve(ReadOnlySpan<uint> rows, int width, Span<uint> smaller)
    {
        var height = rows.Length / width;
        var (halfWidth, halfHeight) = Half(width, height);
        // A size of 1 has no neighbour to be mixed with.
        var (right, down) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        for (var y = 0; y < halfHeight; y++)
        {
            var row = rows[(y * 2 * width)..];
            var target = smaller.Slice(y * halfWidth, halfWidth);
            for (var x = 0; x < target.Length; x++)
            {
                var at = x * 2;
                target[x] = Mean(row[at], row[at + right], row[at + down], row[at + down + right]);
            }
        }
    }

    /// <summary>Two channels at a time, each with room for the sum of four.</summary>
    static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint mask = 0x00FF00FF, half = 0x00020002;
        var even = (a & mask) + (b & mask) + (c & mask) + (d & mask) + half;
        var odd = (a >> 8 & mask) + (b >> 8 & mask) + (c >> 8 & mask) + (d >> 8 & mask) + half;
        return even >> 2 & mask | (odd >> 2 & mask) << 8;
    }

    static (int, int) Half(int width, int height) => (Math.Max(1, width / 2), Math.Max(1, height / 2));
}
