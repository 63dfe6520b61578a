using HarfBuzzSharp;
using SkiaSharp;

namespace Tarnmere.Engine.Text;

/// <summary>
/// One font file. It is memory-mapped when the first glyph is needed,
/// so a font of ten megabytes costs only the letters that are shown. After <see cref="Close"/> the next use opens it again.
/// </summary>
public sealed class Typeface
{
    /// <summary>Fixed-point units per font size during shaping.</summary>
    const int ShapingSteps = 1 << 14;

    readonly string _path;

    SKData? _data;
    Blob? _blob;
    Face? _face;
    SKTypeface? _letters;
    SKFont? _drawing;
    Font? _shaping;

    /// <param name="path">A font file on this device.</param>
    public Typeface(string name, string path)
    {
        (Name, _path) = (name, path);
        Hash = TextHash.Start;
        foreach (var c in name) Hash = TextHash.Add(Hash, c);
    }

    public string Name { get; }

    /// <summary>Identifies the typeface in the cache keys of rendered texts.</summary>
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

    /// <summary>Whether the file can be read. A damaged one is named in the log; texts then use another font.</summary>
    internal bool TryOpen()
    {
        try
        {
            if (_shaping == null) Open();
            return true;
        }
        catch (Exception failure) when (failure is InvalidDataException or IOException)
        {
            Log.Error($"{Name}: {failure.Message}");
            return false;
        }
    }

    internal bool IsSameFile(Typeface other) => _path == other._path;

    /// <summary>Closes the file and frees its memory.</summary>
    internal void Close()
    {
        _shaping?.Dispose();
        _face?.Dispose();
        _blob?.Dispose();
        _drawing?.Dispose();
        _letters?.Dispose();
        _data?.Dispose();
        (_shaping, _face, _blob, _drawing, _letters, _data) = (null, null, null, null, null, null);
    }

    void Open()
    {
        Close();
        _data = SKData.Create(_path);
        // Both libraries share the same mapped file; neither keeps a copy.
        _letters = _data == null ? null : SKTypeface.FromData(_data);
        if (_letters == null)
        {
            Close();
            throw new InvalidDataException("This is no font that can be read.");
        }
        _blob = new Blob(_data!.Data, (int)_data.Size, MemoryMode.ReadOnly);
        _face = new Face(_blob, 0);
        _shaping = new Font(_face);
        _shaping.SetScale(ShapingSteps, ShapingSteps);
        _shaping.SetFunctionsOpenType();
        // No hinting: glyphs are shown at any size and position.
        _drawing = new SKFont(_letters) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
    }
}
