using System.Buffers;
using HarfBuzzSharp;
using SkiaSharp;

namespace Tarnmere.Engine.Text;

/// <summary>
/// The letters of one font file. The file is opened when the first letter is wanted and read by the system page by page,
/// so a font of ten megabytes costs only the letters that are shown. After <see cref="Close"/> the next use opens it again.
/// </summary>
public sealed class Typeface
{
    /// <summary>Steps of one font size in which shaping counts.</summary>
    const int ShapingSteps = 1 << 14;

    readonly string? _path;
    readonly ReadOnlyMemory<byte> _bytes;

    MemoryHandle _pin;
    Blob? _blob;
    Face? _face;
    SKTypeface? _letters;
    SKFont? _drawing;
    Font? _shaping;

    /// <summary>A font file on this device.</summary>
    public Typeface(string name, string path) : this(name) => _path = path;

    /// <summary>A font file in memory.</summary>
    public Typeface(string name, ReadOnlyMemory<byte> bytes) : this(name) => _bytes = bytes;

    Typeface(string name)
    {
        Name = name;
        Hash = TextHash.Start;
        foreach (var c in name) Hash = TextHash.Add(Hash, c);
    }

    public string Name { get; }

    /// <summary>Tells typefaces apart in the keys of finished texts.</summary>
    internal ulong Hash { get; }

    internal Font Shaping
    {
        get
        {
            if (_shaping == null) Open();
            return _shaping!;
        }
    }

    /// <summary>The glyph of a character; 0 when the font has none.</summary>
    internal ushort GlyphOf(int character) => Shaping.TryGetNominalGlyph(character, out var glyph) ? (ushort)glyph : (ushort)0;

    /// <summary>Width of a glyph as a fraction of the font size.</summary>
    internal float AdvanceOf(ushort glyph) => ToSizes(Shaping.GetHorizontalGlyphAdvance(glyph));

    internal static float ToSizes(int steps) => steps / (float)ShapingSteps;

    /// <summary>The outline of a glyph at so many pixels, y down. Null for one without a shape.</summary>
    internal SKPath? PathOf(ushort glyph, float pixels)
    {
        if (_drawing == null) Open();
        _drawing!.Size = pixels;
        return _drawing.GetGlyphPath(glyph);
    }

    /// <summary>Gives the file and its memory back.</summary>
    internal void Close()
    {
        _shaping?.Dispose();
        _face?.Dispose();
        _blob?.Dispose();
        _drawing?.Dispose();
        _letters?.Dispose();
        _pin.Dispose();
        (_shaping, _face, _blob, _drawing, _letters, _pin) = (null, null, null, null, null, default);
    }

    void Open()
    {
        Close();
        if (_path != null)
        {
            _blob = Blob.FromFile(_path);
            using var data = SKData.Create(_path);
            _letters = SKTypeface.FromData(data);
        }
        else unsafe
        {
            _pin = _bytes.Pin();
            _blob = new Blob((nint)_pin.Pointer, _bytes.Length, MemoryMode.ReadOnly);
            using var data = SKData.Create((nint)_pin.Pointer, _bytes.Length);
            _letters = SKTypeface.FromData(data);
        }
        if (_letters == null || _blob.FaceCount == 0)
        {
            Close();
            throw new InvalidDataException($"{Name} is no font that can be read.");
        }
        _face = new Face(_blob, 0);
        _shaping = new Font(_face);
        _shaping.SetScale(ShapingSteps, ShapingSteps);
        _shaping.SetFunctionsOpenType();
        // Letters are shown at any size and place, so nothing may pull them to the pixels of one size.
        _drawing = new SKFont(_letters) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
    }
}
