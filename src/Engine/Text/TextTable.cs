namespace Tarnmere.Engine.Text;

/// <summary>Texts from tab-separated files whose first line names the languages: "KEY", "English", "Japanese" ...</summary>
public sealed class TextTable : ITextTable
{
    readonly Dictionary<string, Dictionary<string, string>> _languages = [];

    /// <summary>Adds a file; where a key exists already the later text counts.</summary>
    public TextTable Add(string file)
    {
        var lines = file.Split('\n');
        var heads = lines[0].TrimEnd('\r').Split('\t');
        for (var i = 1; i < lines.Length; i++)
        {
            var cells = lines[i].TrimEnd('\r').Split('\t');
            for (var column = 1; column < Math.Min(cells.Length, heads.Length); column++)
                if (cells[column] != "") TextsOf(heads[column])[cells[0]] = cells[column];
        }
        return this;
    }

    public string? Find(string key, string language) => _languages.GetValueOrDefault(language)?.GetValueOrDefault(key);

    Dictionary<string, string> TextsOf(string language)
    {
        if (!_languages.TryGetValue(language, out var texts)) _languages.Add(language, texts = []);
        return texts;
    }
}
