using SkiaSharp;

namespace Tarnmere.Engine.Text;

/// <summary>What a glyph looks like at one size: its shape, or its shape with an outline around it.</summary>
/// <param name="Pixels">Size of the font in pixels of the target.</param>
/// <param name="Phase">Quarters of a pixel by which it stands further right.</param>
/// <param name="Outline">Width of the pen in pixels; 0 for the bare shape.</param>
internal readonly record struct GlyphKey(Typeface Face, ushort Glyph, byte Phase, float Pixels, float Outline);

/// <summary>Coverage of a glyph: a rectangle of bytes, and where its upper left corner lies from the glyph's origin, y down.</summary>
internal readonly record struct GlyphMask(int Start, int Left, int Top, int Width, int Height);

/// <summary>
/// Drawn glyphs, ready to be put together to texts. When there is no more room it starts anew; finished texts do not need it.
/// </summary>
internal sealed class GlyphMasks : IDisposable
{
    /// <summary>How much lower the second outline stands, as a fraction of the font size: letters stand on a small foot.</summary>
    public const float Foot = 0.07f;

    public const int Phases = 4;
    const int Room = 4 << 20;

    readonly Dictionary<GlyphKey, GlyphMask> _masks = [];
    readonly byte[] _pixels = GC.AllocateUninitializedArray<byte>(Room);
    readonly SKPaint _paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
    int _used;

    SKBitmap? _sheet;
    SKCanvas? _canvas;

    public ReadOnlySpan<byte> PixelsOf(in GlyphMask mask) => _pixels.AsSpan(mask.Start, mask.Width * mask.Height);

    /// <summary>The mask of a glyph. It is valid until the next call.</summary>
    public GlyphMask Get(in GlyphKey key)
    {
        if (_masks.TryGetValue(key, out var mask)) return mask;
        mask = Draw(key);
        _masks.Add(key, mask);
        return mask;
    }

    GlyphMask Draw(in GlyphKey key)
    {
        using var path = key.Face.PathOf(key.Glyph, key.Pixels);
        if (path == null || path.IsEmpty) return default;
        if (key.Outline <= 0) return Draw(path, null, key.Phase, 0);
        _paint.StrokeWidth = key.Outline;
        _paint.Style = SKPaintStyle.StrokeAndFill;
        using var outline = _paint.GetFillPath(path);
        return Draw(outline ?? path, outline, key.Phase, key.Pixels * Foot);
    }

    GlyphMask Draw(SKPath path, SKPath? again, int phase, float foot)
    {
        var x = phase / (float)Phases;
        var bounds = path.Bounds;
        int left = (int)MathF.Floor(bounds.Left + x), top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right + x) - left, height = (int)MathF.Ceiling(bounds.Bottom + foot) - top;
        var canvas = Clean(width, height);
        _paint.Style = SKPaintStyle.Fill;
        canvas.Save();
        canvas.Translate(x - left, -top);
        canvas.DrawPath(path, _paint);
        if (again != null)
        {
            canvas.Translate(0, foot);
            canvas.DrawPath(again, _paint);
        }
        canvas.Restore();
        return new GlyphMask(Store(width, height), left, top, width, height);
    }

    /// <summary>An empty sheet to draw on, at least so large.</summary>
    SKCanvas Clean(int width, int height)
    {
        if (_sheet == null || _sheet.Width < width || _sheet.Height < height)
        {
            var (oldWidth, oldHeight) = (_sheet?.Width ?? 128, _sheet?.Height ?? 128);
            _canvas?.Dispose();
            _sheet?.Dispose();
            _sheet = new SKBitmap(new SKImageInfo(Math.Max(oldWidth, width), Math.Max(oldHeight, height), SKColorType.Alpha8, SKAlphaType.Premul));
            _canvas = new SKCanvas(_sheet);
        }
        var pixels = _sheet.GetPixelSpan();
        for (var y = 0; y < height; y++) pixels.Slice(y * _sheet.RowBytes, width).Clear();
        return _canvas!;
    }

    int Store(int width, int height)
    {
        if (_used + width * height > Room)
        {
            _masks.Clear();
            _used = 0;
        }
        var from = _sheet!.GetPixelSpan();
        for (var y = 0; y < height; y++) from.Slice(y * _sheet.RowBytes, width).CopyTo(_pixels.AsSpan(_used + y * width));
        var start = _used;
        _used += width * height;
        return start;
    }

    public void Dispose()
    {
        _canvas?.Dispose();
        _sheet?.Dispose();
        _paint.Dispose();
    }
}
