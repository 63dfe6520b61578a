using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>Caches the built pages of each picture group: drawing is the slow part of a build.</summary>
internal sealed class PictureCache
{
    readonly string _folder;
    readonly HashSet<string> _used = [];

    public PictureCache(string folder)
    {
        _folder = folder;
        Directory.CreateDirectory(folder);
    }

    /// <summary>The catalog entries of a group, drawn only when its key has changed.</summary>
    public IReadOnlyCollection<CatalogEntry> Build(PictureGroup group, Product product)
    {
        lock (_used) _used.Add(group.Key);
        var output = product.FolderOf(group.Name);
        var path = Path.Combine(_folder, group.Key);
        if (File.Exists(path))
        {
            var known = Catalog.Parse(File.ReadAllText(path)).Entries;
            if (known.All(e => output.Has(e.File, e.Bytes))) return known;
        }
        if (group.Build(output, product.Faults) is not { } entries) return [];
        OutputFolder.WriteWhole(path, new Catalog(entries).ToString());
        return entries;
    }

    /// <summary>Evicts groups that are no longer part of the content.</summary>
    public void Sweep()
    {
        foreach (var file in Directory.EnumerateFiles(_folder))
            if (!_used.Contains(Path.GetFileName(file))) File.Delete(file);
    }
}
