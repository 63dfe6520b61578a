namespace Tarnmere.Engine.Text;

/// <summary>
/// The fonts of all languages, loaded when a text first needs them. A language has a font of its own when its files
/// are among the content: "Thai.ttf" and "ThaiBlack.ttf" in <see cref="Folder"/>.
/// </summary>
public sealed class Fonts
{
    public const string Folder = "Assets/AddressableAsset/Fonts/";

    readonly Host _host;
    readonly Dictionary<string, FontSet> _sets = [];

    internal Fonts(Host host)
    {
        _host = host;
        Default = For("Default");
    }

    /// <summary>The font of everything that has no font of its own.</summary>
    public FontSet Default { get; }

    /// <summary>Languages whose fonts are searched for characters that neither the text's own font nor the default one has.</summary>
    internal IReadOnlyList<string> Fallbacks { get; } = ["Zht", "Korean", "Thai"];

    /// <summary>The font of a language as the text table names it ("Korean").</summary>
    public FontSet For(string language)
    {
        if (!_sets.TryGetValue(language, out var set)) _sets.Add(language, set = new FontSet(this, language));
        return set;
    }

    /// <summary>Releases the files of a language that is no longer shown. The default font always stays.</summary>
    internal void Close(string language)
    {
        if (_sets.TryGetValue(language, out var set) && set != Default) set.Close();
    }

    internal Typeface? Load(string language, FontWeight weight)
    {
        var address = AddressOf(language, weight);
        if (!_host.Assets.Has(address) || _host.Assets.Load<Typeface>(address) is not { } face) return null;
        // Most languages share the file of the default font: it is opened only once.
        if (language != Default.Language && Default.Face(weight) is { } usual && usual.IsSameFile(face)) return usual;
        if (face.TryOpen()) return face;
        _host.Assets.Release(address);
        return null;
    }

    internal void Release(string language, FontWeight weight) => _host.Assets.Release(AddressOf(language, weight));

    static string AddressOf(string language, FontWeight weight) => $"{Folder}{language}{(weight == FontWeight.Black ? "Black" : "")}.ttf";
}
