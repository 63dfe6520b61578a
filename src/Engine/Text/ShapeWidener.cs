using System.Runtime.Intrinsics;

namespace Tarnmere.Engine.Text;

/// <summary>
/// Dilates a shape with a round pen, by a separable distance transform: first vertically,
/// then horizontally. The time depends on the size alone, not on how many strokes a character has.
/// </summary>
/// <remarks>Its vectors have a fixed width, since code with those of the machine's own width cannot be precompiled.</remarks>
internal sealed class ShapeWidener
{
    const float Far = 1e4f;

    // Of the nearest covered pixel above or below: its distance, and how far its edge is from its middle.
    float[] _rows = [], _edges = [], _distances = [];

    /// <summary>Coverage of the last shape, row by row.</summary>
    public byte[] Coverage { get; private set; } = [];

    /// <summary>Pixels that a pen adds at each side.</summary>
    public static int Border(float radius) => (int)MathF.Ceiling(radius + 0.5f);

    /// <param name="foot">The shape is drawn a second time, so many pixels lower.</param>
    public (int Width, int Height) Widen(ReadOnlySpan<byte> shape, int shapeWidth, int shapeHeight, float radius, float foot)
    {
        var border = Border(radius);
        int width = shapeWidth + 2 * border, height = shapeHeight + 2 * border + (int)MathF.Ceiling(foot);
        // Padding columns on both sides, so that the horizontal pass needs no bounds check.
        var stride = width + 2 * border + Vector128<float>.Count;
        Grow(stride * height);
        Seed(shape, shapeWidth, shapeHeight, border, stride, height);
        LookUpAndDown(stride, height);
        LookAside(width, height, stride, border);
        Cover(width, height, stride, radius, foot);
        return (width, height);
    }

    void Grow(int size)
    {
        if (_rows.Length >= size) return;
        (_rows, _edges, _distances, Coverage) = (new float[size * 2], new float[size * 2], new float[size * 2], new byte[size * 2]);
    }

    void Seed(ReadOnlySpan<byte> shape, int shapeWidth, int shapeHeight, int border, int stride, int height)
    {
        _rows.AsSpan(0, stride * height).Fill(Far);
        _edges.AsSpan(0, stride * height).Fill(0.5f);
        for (var y = 0; y < shapeHeight; y++)
        {
            var at = (y + border) * stride + 2 * border;
            foreach (var covered in shape.Slice(y * shapeWidth, shapeWidth))
            {
                if (covered > 0) (_rows[at], _edges[at]) = (0, 0.5f - covered / 255f);
                at++;
            }
        }
    }

    void LookUpAndDown(int stride, int height)
    {
        for (var y = 1; y < height; y++) TakeNearer(y * stride, (y - 1) * stride, stride);
        for (var y = height - 2; y >= 0; y--) TakeNearer(y * stride, (y + 1) * stride, stride);
    }

    void TakeNearer(int row, int other, int stride)
    {
        var one = Vector128<float>.One;
        for (var x = 0; x <= stride - Vector128<float>.Count; x += Vector128<float>.Count)
        {
            Vector128<float> own = Vector128.Create(_rows, row + x), ownEdge = Vector128.Create(_edges, row + x);
            Vector128<float> next = Vector128.Create(_rows, other + x) + one, nextEdge = Vector128.Create(_edges, other + x);
            var isNearer = Vector128.LessThan(next + nextEdge, own + ownEdge);
            Vector128.ConditionalSelect(isNearer, next, own).CopyTo(_rows, row + x);
            Vector128.ConditionalSelect(isNearer, nextEdge, ownEdge).CopyTo(_edges, row + x);
        }
    }

    void LookAside(int width, int height, int stride, int border)
    {
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x += Vector128<float>.Count)
            {
                var nearest = Vector128.Create(Far);
                // Column x of the result stands at x + border.
                var at = y * stride + x;
                for (var aside = -border; aside <= border; aside++, at++)
                {
                    var up = Vector128.Create(_rows, at);
                    nearest = Vector128.MinNative(nearest, Vector128.Sqrt(up * up + Vector128.Create<float>(aside * aside)) + Vector128.Create(_edges, at));
                }
                nearest.CopyTo(_distances, y * stride + x);
            }
    }

    void Cover(int width, int height, int stride, float radius, float foot)
    {
        var lower = (int)foot;
        var rest = foot - lower;
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var distance = _distances[y * stride + x];
                if (foot > 0 && y > lower)
                {
                    var above = _distances[(y - lower) * stride + x];
                    distance = Math.Min(distance, above + (_distances[(y - lower - 1) * stride + x] - above) * rest);
                }
                Coverage[y * width + x] = (byte)(Math.Clamp(radius + 0.5f - distance, 0, 1) * 255 + 0.5f);
            }
    }
}
