using System.Text;

namespace Tarnmere.Engine.Text;

/// <summary>
/// The language of the interface and its texts by key. Labels with a key follow a change of language by themselves,
/// also those that are hidden while it happens.
/// </summary>
public sealed class Texts
{
    /// <summary>The fallback language for missing translations.</summary>
    public const string Original = "English";

    string _language = Original;
    ITextTable? _table;

    internal Texts(Host host)
    {
        Fonts = new Fonts(host);
        Pictures = new TextPictures(host.Backend.Graphics);
    }

    public Fonts Fonts { get; }

    internal Shaper Shaper { get; } = new();
    internal TextPictures Pictures { get; }

    /// <summary>Scratch layout for measuring the preferred size of labels.</summary>
    internal TextLayout Measuring { get; } = new();

    /// <summary>Incremented by every change of language or table.</summary>
    internal int Version { get; private set; } = 1;

    /// <summary>Where the texts come from. Null until the game has read its tables: labels then keep what they show.</summary>
    public ITextTable? Table
    {
        get => _table;
        set
        {
            _table = value;
            Version++;
        }
    }

    /// <summary>The language as the table names it ("English").</summary>
    public string Language
    {
        get => _language;
        set
        {
            if (_language == value) return;
            Fonts.Close(_language);
            _language = value;
            Version++;
        }
    }

    /// <summary>The font of the current language: what labels without a font of their own use.</summary>
    public FontSet Font => Fonts.For(_language);

    /// <summary>The text of a key in the current language, or in the original one while it is not translated; null for an unknown key.</summary>
    public string? Find(string key)
    {
        if (_table == null) return null;
        var text = _table.Find(key, _language);
        return string.IsNullOrEmpty(text) ? _table.Find(key, Original) : text;
    }

    /// <summary>
    /// Substitutes the placeholders {0} and {1}. It never throws: one without an argument and every other brace stay as they are.
    /// </summary>
    public static string Format(string text, string? first, string? second = null)
    {
        if (first == null && second == null || !text.Contains('{')) return text;
        var result = new StringBuilder(text.Length + 16);
        for (var i = 0; i < text.Length; i++)
        {
            var argument = text.AsSpan(i).StartsWith("{0}") ? first : text.AsSpan(i).StartsWith("{1}") ? second : null;
            if (argument == null) result.Append(text[i]);
            else
            {
                result.Append(argument);
                i += 2;
            }
        }
        return result.ToString();
    }

    internal void Dispose()
    {
        Pictures.Dispose();
        Shaper.Dispose();
    }
}
