using System.Globalization;
using System.Text;
using SkiaSharp;
using Tarnmere.Engine.Text;

namespace Tarnmere.ContentBuilder.Tables;

/// <summary>
/// Which characters the fonts of a language can show. Its own font and the default one count, in both weights: the game
/// would take others from a third font, and a word in two typefaces looks like a mistake.
/// </summary>
/// <param name="files">Font files by their address.</param>
internal sealed class FontCoverage(IReadOnlyDictionary<string, string> files)
{
    static readonly string[] Weights = ["", "Black"];

    readonly Dictionary<string, SKFont> _fonts = [];
    readonly Dictionary<(string Language, Rune), bool> _known = [];

    /// <summary>The first character of a text that the fonts of its language do not have, or null.</summary>
    public Rune? Missing(string text, string language)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            if (!_known.TryGetValue((language, rune), out var isCovered))
                _known[(language, rune)] = isCovered = IsUnseen(rune) || Weights.All(w => Has(language, w, rune));
            if (!isCovered) return rune;
        }
        return null;
    }

    bool Has(string language, string weight, Rune rune)
    {
        var fonts = new[] { FontOf(language + weight), FontOf("Default" + weight) };
        return fonts.All(f => f == null) || fonts.Any(f => f?.GetGlyph(rune.Value) > 0);
    }

    SKFont? FontOf(string name)
    {
        if (!files.TryGetValue($"{Fonts.Folder}{name}.ttf", out var file)) return null;
        if (!_fonts.TryGetValue(file, out var font)) _fonts.Add(file, font = new SKFont(SKTypeface.FromFile(file)));
        return font;
    }

    static bool IsUnseen(Rune rune) =>
        Rune.IsWhiteSpace(rune) || Rune.GetUnicodeCategory(rune) is UnicodeCategory.Format or UnicodeCategory.Control;
}
