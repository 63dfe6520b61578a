using System.Text;
using Tarnmere.ContentBuilder.Pictures;

namespace Tarnmere.ContentBuilder.Readers;

/// <summary>
/// Drawings of our own and tables of recipes. The pictures of a folder share pages, and a folder whose name has an extension
/// ("Common.spriteatlas") is an address too: all its pictures at once, by name.
/// </summary>
internal sealed class PictureReader(PictureCache cache) : ISourceReader
{
    /// <summary>Names pictures that do not lie with the others of their folder, since they are needed at other times.</summary>
    const string PagesFile = "pages.tsv";

    readonly Dictionary<string, SourceFile> _drawings = [];
    readonly List<(string Start, string Page)> _pages = [];
    readonly List<PictureSource> _pictures = [];

    public bool Takes(SourceFile file) => file.Ending == ".svg" || file.Path == PagesFile || IsRecipes(file);

    public void Read(IReadOnlyList<SourceFile> files, Product product)
    {
        // Recipes may use drawings, so these come first.
        foreach (var file in files.Where(f => !IsRecipes(f))) product.Faults.Catch(file, 1, () => ReadDrawingOrPages(file));
        var illustrations = new Illustrations(product.Packages);
        foreach (var file in files.Where(IsRecipes)) product.Faults.Catch(file, 1, () => ReadRecipes(file, illustrations, product));
        foreach (var picture in _pictures) product.Add(new ContentItem(picture.Address, "sprite", picture.File, picture.Line));
        WritePages(product);
        WriteSets(product);
    }

    void ReadDrawingOrPages(SourceFile file)
    {
        if (file.Path == PagesFile)
        {
            _pages.AddRange(SourceTable.Read(file, ["pictures", "page"]).Rows.Select(r => (r["pictures"].TrimEnd('*'), r["page"])));
            return;
        }
        _drawings.Add(file.Address, file);
        _pictures.Add(new PictureSource(file.Address, file, 0, file.Hash, () => SvgRaster.Draw(file.Text)));
    }

    void ReadRecipes(SourceFile file, Illustrations illustrations, Product product)
    {
        foreach (var row in RecipeTable.Read(file, product.Faults))
        {
            var drawings = row.Recipe.Drawings.Select(a => _drawings.GetValueOrDefault(a)?.Hash);
            var key = string.Join(' ', drawings.Prepend(row.Look).Prepend(product.Packages.Version));
            _pictures.Add(new PictureSource(row.Address, file, row.Line, key, () => row.Draw(illustrations, a => _drawings.GetValueOrDefault(a)?.Text)));
        }
    }

    void WritePages(Product product)
    {
        var groups = _pictures.DistinctBy(p => p.Address)
            .GroupBy(p => (Folder: FolderOf(p.Address), Page: _pages.Find(e => p.Address.StartsWith(e.Start, StringComparison.Ordinal)).Page))
            .Select(g => new PictureGroup($"{g.Key.Folder} {g.Key.Page}".TrimEnd(), [.. g]));
        Parallel.ForEach(groups, group =>
        {
            foreach (var entry in PageWriter.AddDensities(cache.Build(group, product))) product.AddEntry(group.Name, entry);
        });
    }

    void WriteSets(Product product)
    {
        foreach (var set in _pictures.GroupBy(p => FolderOf(p.Address)).Where(g => Path.HasExtension(g.Key)))
        {
            var list = string.Concat(set.Select(p => p.Address).Distinct().Order(StringComparer.Ordinal).Select(a => a + "\n"));
            product.Add(new ContentItem(set.Key, "sprites", set.First().File, set.First().Line), Encoding.UTF8.GetBytes(list));
        }
    }

    static bool IsRecipes(SourceFile file) => file.Name.EndsWith(RecipeTable.Ending, StringComparison.Ordinal);

    static string FolderOf(string address) => address[..address.LastIndexOf('/')];
}
