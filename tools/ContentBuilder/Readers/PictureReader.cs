using System.Text;
using Tarnmere.ContentBuilder.Pictures;
using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder.Readers;

/// <summary>
/// Drawings of our own and tables of recipes. The pictures of a folder share pages, and a folder whose name has an ending
/// ("Common.spriteatlas") is an address too: all its pictures at once, by name.
/// </summary>
internal sealed class PictureReader(PictureCache cache) : ISourceReader
{
    /// <summary>Names pictures that do not lie with the others of their folder, since they are needed at other times.</summary>
    const string PagesFile = "pages.tsv";

    public bool Takes(SourceFile file) =>
        file.Ending == ".svg" || file.Path == PagesFile || file.Name.EndsWith(RecipeTable.Ending, StringComparison.Ordinal);

    public void Read(IReadOnlyList<SourceFile> files, Product product)
    {
        var pages = new List<(string Start, string Page)>();
        var drawings = new Dictionary<string, SourceFile>();
        foreach (var file in files)
            product.Faults.Catch(file, 0, () =>
            {
                if (file.Ending == ".svg") drawings.Add(file.Address, file);
                else if (file.Path == PagesFile)
                    pages.AddRange(SourceTable.Read(file, ["pictures", "page"]).Rows.Select(r => (r["pictures"].TrimEnd('*'), r["page"])));
            });

        var pictures = new List<PictureSource>();
        foreach (var (address, file) in drawings)
            pictures.Add(new PictureSource(address, file, 0, file.Hash, () => SvgRaster.Draw(file.Text)));
        var illustrations = new Illustrations(product.Packages);
        foreach (var table in files.Where(f => f.Ending == ".tsv" && f.Path != PagesFile))
            product.Faults.Catch(table, 1, () =>
            {
                foreach (var row in RecipeTable.Read(table, product.Faults))
                {
                    var own = row.Recipe.Drawings.Select(a => drawings.GetValueOrDefault(a)?.Hash);
                    var key = string.Join(' ', own.Prepend(row.Look).Prepend(product.Packages.Version));
                    pictures.Add(new PictureSource(row.Address, table, row.Line, key, () => row.Draw(illustrations, a => drawings.GetValueOrDefault(a)?.Text)));
                }
            });

        foreach (var picture in pictures) product.Add(new ContentItem(picture.Address, "sprite", picture.File, picture.Line));
        var groups = pictures.DistinctBy(p => p.Address)
            .GroupBy(p => (Folder: FolderOf(p.Address), Page: pages.Find(e => p.Address.StartsWith(e.Start, StringComparison.Ordinal)).Page))
            .Select(g => new PictureGroup($"{g.Key.Folder} {g.Key.Page}".TrimEnd(), [.. g]));
        Parallel.ForEach(groups, group =>
        {
            foreach (var entry in cache.Build(group, product)) product.AddEntry(group.Name, entry);
        });
        foreach (var set in pictures.GroupBy(p => FolderOf(p.Address)).Where(g => Path.HasExtension(g.Key)))
        {
            var list = string.Concat(set.Select(p => p.Address).Distinct().Order(StringComparer.Ordinal).Select(a => a + "\n"));
            product.Add(new ContentItem(set.Key, "sprites", set.First().File, set.First().Line), Encoding.UTF8.GetBytes(list));
        }
    }

    static string FolderOf(string address) => address[..address.LastIndexOf('/')];
}
