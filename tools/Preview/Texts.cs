using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Text;

namespace Tarnmere.Preview;

/// <summary>The texts of the content by key. One that does not exist shows its key, so that its place is seen all the same.</summary>
internal sealed class Texts : ITextTable
{
    const string Address = "Assets/AddressableAsset/Tables/Language.txt";

    readonly Dictionary<string, string[]> _rows = [];
    readonly string[] _columns = [];

    public Texts(AssetStore assets)
    {
        if (!assets.Has(Address)) return;
        // The first line says what the table is, the second names its columns.
        var lines = assets.Load<string>(Address)!.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        if (lines.Length < 2) return;
        _columns = lines[1].TrimEnd('\r').Split('\t');
        foreach (var line in lines.Skip(2))
        {
            var cells = line.TrimEnd('\r').Split('\t');
            _rows.TryAdd(cells[0], cells);
        }
    }

    public bool Has(string key) => _rows.ContainsKey(key);

    public string? Find(string key, string language) =>
        !_rows.TryGetValue(key, out var row) ? key : Array.IndexOf(_columns, language) is >= 0 and var i && i < row.Length ? row[i] : null;
}
