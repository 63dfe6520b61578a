using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Tarnmere.ContentBuilder.Tables;

/// <summary>Which characters the game's fonts can show. A text takes what its own font lacks from the others.</summary>
internal sealed class FontCoverage(IEnumerable<string> files)
{
    readonly Lazy<SKFont[]> _fonts = new(() => [.. files.Select(f => new SKFont(SKTypeface.FromFile(f)))]);
    readonly Dictionary<Rune, bool> _known = [];

    /// <summary>The first character of a text that no font has, or null.</summary>
    public Rune? Missing(string text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            if (!_known.TryGetValue(rune, out var isCovered))
                _known[rune] = isCovered = IsUnseen(rune) || _fonts.Value.Length == 0 || _fonts.Value.Any(f => f.GetGlyph(rune.Value) != 0);
            if (!isCovered) return rune;
        }
        return null;
    }

    static bool IsUnseen(Rune rune) =>
        Rune.IsWhiteSpace(rune) || Rune.GetUnicodeCategory(rune) is UnicodeCategory.Format or UnicodeCategory.Control;
}
