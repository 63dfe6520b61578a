using System.Buffers;
using System.Globalization;
using System.Text;
using HarfBuzzSharp;

namespace Tarnmere.Engine.Text;

/// <summary>Turns texts into glyphs: picks a typeface for each character, joins marks and letters, sets kerning.</summary>
internal sealed class Shaper : IDisposable
{
    const int MostShapedTexts = 1000;

    /// <summary>Width of a character, as a fraction of the font size, when no font is installed: layout then works without content too.</summary>
    const float GuessedAdvance = 0.6f;

    const char NarrowSpace = '\u202F', ThinSpace = '\u2009';

    static readonly SearchValues<char> InNumbers = SearchValues.Create("0123456789:.,+-/%x ");

    readonly HarfBuzzSharp.Buffer _buffer = new();
    LineStart[] _starts = new LineStart[64];

    /// <summary>Returns the glyphs of a text. The result is cached and shared.</summary>
    public ShapedText Shape(ReadOnlySpan<char> text, FontSet font, FontWeight weight)
    {
        var shaped = font.ShapedOf(weight);
        if (shaped.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out var found)) return found;
        if (shaped.Count >= MostShapedTexts) shaped.Clear();
        found = new ShapedText();
        Shape(text, font, weight, found);
        shaped.Add(text.ToString(), found);
        return found;
    }

    /// <summary>Whether a text has only digits and signs. Such texts change often and need neither joining nor kerning.</summary>
    public static bool IsNumber(ReadOnlySpan<char> text) => !text.ContainsAnyExcept(InNumbers);

    /// <summary>Shapes a text of digits and signs. Allocates nothing.</summary>
    public static void ShapeNumber(ReadOnlySpan<char> text, FontSet font, FontWeight weight, ShapedText into)
    {
        into.Clear();
        for (var i = 0; i < text.Length; i++)
        {
            var face = font.FaceFor(text[i], weight);
            var glyph = face?.GlyphOf(text[i]) ?? 0;
            var advance = face?.AdvanceOf(glyph) ?? GuessedAdvance;
            var start = i == 0 ? LineStart.Never : text[i - 1] == ' ' ? LineStart.Allowed : LineStart.InNeed;
            into.Add(new TextGlyph(face, glyph, i, advance, 0, 0, start, text[i] == ' '));
        }
    }

    void Shape(ReadOnlySpan<char> text, FontSet font, FontWeight weight, ShapedText into)
    {
        if (_starts.Length < text.Length) _starts = new LineStart[text.Length * 2];
        LineRules.Find(text, _starts);

        Typeface? face = null;
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (c is '\n' or '\u2028' or LineRules.ZeroWidthSpace or LineRules.Object || LineRules.IsWrittenBreak(text, i))
            {
                Flush(text, face, into);
                into.Add(new TextGlyph(null, 0, i, c == LineRules.Object ? PictureLabel.PictureSize : 0, 0, 0, _starts[i], c != LineRules.Object));
                if (c == '\\') i++;
                continue;
            }
            Rune.DecodeFromUtf16(text[i..], out var rune, out var length);
            // Three full stops: the default font sets the ellipsis character at the height of a hyphen, as Chinese and Japanese want it.
            var dots = c == '…' && !FollowsWide(text, i) ? 3 : 1;
            if (dots == 3) rune = new Rune('.');
            var next = FaceFor(rune, face, font, weight);
            if (next != face) Flush(text, face, into);
            face = next;
            if (_buffer.Length == 0) _buffer.ContentType = ContentType.Unicode;
            for (var n = 0; n < dots; n++) _buffer.Add(Drawn(rune, face), i);
            i += length - 1;
        }
        Flush(text, face, into);
    }

    /// <summary>Chinese doubles the ellipsis.</summary>
    static bool FollowsWide(ReadOnlySpan<char> text, int i)
    {
        var before = text[..i].TrimEnd('…');
        return before.Length > 0 && LineRules.IsWide(before[^1]);
    }

    /// <summary>Marks and spaces stay with what stands before them, so that they are joined to it.</summary>
    static Typeface? FaceFor(Rune rune, Typeface? before, FontSet font, FontWeight weight)
    {
        var joins = Rune.IsWhiteSpace(rune) || Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format;
        if (joins && before != null) return before;
        return font.FaceFor(Rune.IsWhiteSpace(rune) ? ' ' : rune.Value, weight);
    }

    static int Drawn(Rune rune, Typeface? face)
    {
        if (!Rune.IsWhiteSpace(rune) || face?.GlyphOf(rune.Value) > 0) return rune.Value;
        // Few fonts have the narrow space that French sets before "!", but most have a thin one.
        return rune.Value == NarrowSpace && face?.GlyphOf(ThinSpace) > 0 ? ThinSpace : ' ';
    }

    void Flush(ReadOnlySpan<char> text, Typeface? face, ShapedText into)
    {
        if (_buffer.Length == 0) return;
        if (face == null) Guess(into);
        else
        {
            _buffer.GuessSegmentProperties();
            _buffer.Direction = Direction.LeftToRight;
            face.Shaping.Shape(_buffer);
            Take(text, face, into);
        }
        _buffer.ClearContents();
    }

    void Take(ReadOnlySpan<char> text, Typeface face, ShapedText into)
    {
        var infos = _buffer.GetGlyphInfoSpan();
        var places = _buffer.GetGlyphPositionSpan();
        var last = -1;
        for (var i = 0; i < infos.Length; i++)
        {
            var index = (int)infos[i].Cluster;
            var start = index == last ? LineStart.Never : _starts[index];
            last = index;
            into.Add(new TextGlyph(face, (ushort)infos[i].Codepoint, index, Typeface.ToSizes(places[i].XAdvance),
                Typeface.ToSizes(places[i].XOffset), Typeface.ToSizes(places[i].YOffset), start, LineRules.HangsOver(text[index])));
        }
    }

    void Guess(ShapedText into)
    {
        foreach (var info in _buffer.GetGlyphInfoSpan())
            into.Add(new TextGlyph(null, 0, (int)info.Cluster, GuessedAdvance, 0, 0, _starts[(int)info.Cluster], info.Codepoint == ' '));
    }

    public void Dispose() => _buffer.Dispose();
}
