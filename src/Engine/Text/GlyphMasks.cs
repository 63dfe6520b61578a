namespace Tarnmere.Engine.Text;

/// <summary>What a glyph looks like at one size: its shape, or its shape with an outline around it.</summary>
/// <param name="Phase">Horizontal subpixel offset in quarters of a pixel.</param>
/// <param name="Size">Font size in pixels.</param>
/// <param name="Outline">Stroke width in pixels; 0 for the bare shape.</param>
internal readonly record struct GlyphKey(Typeface Face, ushort Glyph, byte Phase, float Size, float Outline);

/// <summary>Coverage of a glyph: a rectangle of bytes, and where its upper left corner lies from the glyph's origin, y down.</summary>
internal readonly record struct GlyphMask(int Start, int Left, int Top, int Width, int Height);

/// <summary>
/// A cache of rasterised glyphs. It is cleared when it is full; finished texts do not need it.
/// </summary>
internal sealed class GlyphMasks
{
    /// <summary>How much lower the second outline stands, as a fraction of the font size: letters stand on a small foot.</summary>
    const float Foot = 0.07f;

    public const int Phases = 4;
    const int Room = 4 << 20;

    readonly Dictionary<GlyphKey, GlyphMask> _masks = [];
    readonly byte[] _pixels = GC.AllocateUninitializedArray<byte>(Room);
    readonly ShapeFiller _filler = new();
    readonly ShapeWidener _widener = new();
    int _used;

    /// <summary>The mask of a glyph. Its pixels are valid until the next call.</summary>
    public GlyphMask Get(in GlyphKey key)
    {
        if (_masks.TryGetValue(key, out var mask)) return mask;
        mask = key.Outline > 0 ? Widen(key) : Fill(key);
        _masks[key] = mask;
        return mask;
    }

    public ReadOnlySpan<byte> PixelsOf(in GlyphMask mask) => _pixels.AsSpan(mask.Start, mask.Width * mask.Height);

    GlyphMask Fill(in GlyphKey key)
    {
        using var path = key.Face.PathOf(key.Glyph, key.Size);
        if (path == null || path.IsEmpty) return default;
        var bounds = path.Bounds;
        var phase = key.Phase / (float)Phases;
        int left = (int)MathF.Floor(bounds.Left + phase), top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right + phase) - left, height = (int)MathF.Ceiling(bounds.Bottom) - top;
        _filler.Fill(path, phase - left, -top, width, height);
        return new GlyphMask(Store(_filler.Coverage, width * height), left, top, width, height);
    }

    GlyphMask Widen(in GlyphKey key)
    {
        var shape = Get(key with { Outline = 0 });
        if (shape.Width == 0) return default;
        var radius = key.Outline / 2;
        var border = ShapeWidener.Border(radius);
        var (width, height) = _widener.Widen(PixelsOf(shape), shape.Width, shape.Height, radius, key.Size * Foot);
        return new GlyphMask(Store(_widener.Coverage, width * height), shape.Left - border, shape.Top - border, width, height);
    }

    int Store(byte[] coverage, int size)
    {
        if (_used + size > Room)
        {
            _masks.Clear();
            _used = 0;
        }
        coverage.AsSpan(0, size).CopyTo(_pixels.AsSpan(_used));
        _used += size;
        return _used - size;
    }
}
