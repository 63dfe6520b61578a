using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Preview;

/// <summary>The texts of the game by key. One that does not exist shows its key, so that the label is still visible.</summary>
internal sealed class Texts(AssetStore assets) : ITextTable
{
    const string Address = TableManager.Folder + "Language.txt";

    readonly Dictionary<string, LanguageData> _rows = assets.Load<string>(Address) is { } text ? TableReader.Read<string, LanguageData>(Address, text) : [];

    public bool Has(string key) => _rows.ContainsKey(key);

    public string? Find(string key, string language) =>
        !_rows.TryGetValue(key, out var row) ? key : Enum.TryParse<LanguageEnum>(language, out var wanted) ? row.In(wanted) : null;
}
