using System.Globalization;
using System.Text;

namespace Tarnmere.Engine.Assets;

/// <summary>The catalog's record of one address.</summary>
/// <param name="File">Name of the built file, made from its content; empty when the asset has none.</param>
/// <param name="Bytes">Length of that file.</param>
/// <param name="Details">Written by the builder for the loader of this kind.</param>
public sealed record CatalogEntry(string Address, string Kind, string File, long Bytes, string Details);

/// <summary>
/// The list of everything in one folder of built content: a line for each address. Files are named after their content,
/// so a file that exists is the right one, and two catalogs can be compared by their names.
/// </summary>
public sealed class Catalog
{
    public const string FileName = "catalog.tsv";
    const string Heading = "address\tkind\tfile\tbytes\tdetails";

    readonly Dictionary<string, CatalogEntry> _entries = [];

    /// <param name="entries">Of two with the same address the first one counts.</param>
    public Catalog(IEnumerable<CatalogEntry> entries)
    {
        foreach (var entry in entries) _entries.TryAdd(entry.Address, entry);
    }

    public IReadOnlyCollection<CatalogEntry> Entries => _entries.Values;

    public CatalogEntry? Find(string address) => _entries.GetValueOrDefault(address);

    public static Catalog Parse(string text)
    {
        var lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        if (lines.Length == 0 || lines[0] != Heading)
            throw new InvalidDataException("This is no catalog of content, or one of another version; build the content again.");
        var entries = new List<CatalogEntry>(lines.Length);
        for (var i = 1; i < lines.Length; i++)
        {
            var cells = lines[i].Split('\t');
            if (cells.Length != 5 || !long.TryParse(cells[3], NumberStyles.None, CultureInfo.InvariantCulture, out var bytes))
                throw new InvalidDataException($"Line {i + 1} of the catalog is damaged.");
            entries.Add(new CatalogEntry(cells[0], cells[1], cells[2], bytes, cells[4]));
        }
        return new Catalog(entries);
    }

    /// <summary>The text of the catalog, sorted, so that equal content gives equal bytes.</summary>
    public override string ToString()
    {
        var text = new StringBuilder(Heading).Append('\n');
        foreach (var e in _entries.Values.OrderBy(e => e.Address, StringComparer.Ordinal))
            text.Append(CultureInfo.InvariantCulture, $"{e.Address}\t{e.Kind}\t{e.File}\t{e.Bytes}\t{e.Details}\n");
        return text.ToString();
    }
}
