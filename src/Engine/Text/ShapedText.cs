namespace Tarnmere.Engine.Text;

/// <summary>The glyphs of a text from its first to its last character, before it is broken into lines.</summary>
internal sealed class ShapedText
{
    TextGlyph[] _glyphs = new TextGlyph[16];

    public int Count { get; private set; }
    public ReadOnlySpan<TextGlyph> Glyphs => _glyphs.AsSpan(0, Count);

    public void Clear() => Count = 0;

    public void Add(in TextGlyph glyph)
    {
        if (Count == _glyphs.Length) Array.Resize(ref _glyphs, Count * 2);
        _glyphs[Count++] = glyph;
    }
}
