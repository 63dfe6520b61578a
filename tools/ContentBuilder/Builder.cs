using Tarnmere.ContentBuilder.Checks;
using Tarnmere.ContentBuilder.Pictures;
using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder;

/// <summary>Turns source folders into content that the game can load.</summary>
public sealed class Builder(BuildOptions options)
{
    readonly Faults _faults = new();
    readonly Packages _packages = new(options.Packages);
    readonly Dictionary<string, ContentItem> _items = [];
    readonly List<CatalogEntry> _entries = [];
    readonly OutputFolder _installed = new(Path.Combine(options.Output, ContentFolder.Installed));
    readonly OutputFolder _renewable = new(Path.Combine(options.Output, ContentFolder.Renewable));

    /// <summary>Everything that was wrong in the last run, sorted by file and line.</summary>
    public IReadOnlyList<Fault> Faults => [.. _faults.Sorted];

    /// <summary>Builds. False when there are faults; the output then stays as it was.</summary>
    public bool Run()
    {
        if (!_packages.AreFetched) _packages.Fetch();
        var sources = SourceTree.Scan(options.Sources);
        var pictures = new List<PictureSource>();
        foreach (var source in sources) _faults.Catch(source, () => Collect(source, pictures));
        BuildPictures(pictures);
        var view = new ContentView(_items, sources, _faults);
        foreach (var check in ContentChecks.All) check.Run(view);
        if (_faults.Any) return false;

        var renewable = new Catalog(_entries.Where(e => _isRenewable.Contains(e.Address)));
        var installed = new Catalog(_entries.Where(e => !_isRenewable.Contains(e.Address)));
        _installed.WriteCatalog(installed);
        _renewable.WriteCatalog(renewable);
        _installed.Sweep(installed);
        _renewable.Sweep(renewable);
        return true;
    }

    readonly HashSet<string> _isRenewable = [];

    void Collect(SourceFile source, List<PictureSource> pictures)
    {
        var ending = Path.GetExtension(source.Name);
        var address = "Assets/" + source.Path[..^ending.Length];
        if (ending == ".svg")
        {
            Add(new ContentItem(address, "sprite", source, 0));
            pictures.Add(new PictureSource(address, source, 0, source.Hash, () => SvgRaster.Draw(source.Text)));
        }
        else if (source.Name == FontList.FileName) CollectFonts(source);
        else if (Kinds.OfPlain(ending) is { } kind) AddPlain(source, address, kind);
        else _faults.Add(source, 0, $"files with the ending \"{ending}\" mean nothing here.");
    }

    void CollectFonts(SourceFile list)
    {
        foreach (var font in FontList.Read(list, _faults))
        {
            if (_packages.Find(font.Package, font.File) is not { } path)
            {
                _faults.Add(list, font.Line, $"the package {font.Package} has no file {font.File}.");
                continue;
            }
            Add(new ContentItem(font.Address, "font", list, font.Line));
            var bytes = File.ReadAllBytes(path);
            var file = FolderOf(font.Address).Write(bytes, "ttf");
            AddEntry(new CatalogEntry(font.Address, "font", file, bytes.Length, ""), IsRenewable(font.Address));
        }
    }

    void AddPlain(SourceFile source, string address, string kind)
    {
        var read = AssetLoaders.For(kind)?.Read(new AssetSource(address, kind, "", source.Bytes));
        Add(new ContentItem(address, kind, source, 0, read));
        var file = FolderOf(address).Write(source.Bytes, kind);
        AddEntry(new CatalogEntry(address, kind, file, source.Bytes.Length, ""), IsRenewable(address));
    }

    void Add(ContentItem item)
    {
        if (_items.TryAdd(item.Address, item)) return;
        _faults.Add(item.Source, item.Line, $"{item.Address} is made by {_items[item.Address].Source.Shown} already.");
    }

    void AddEntry(CatalogEntry entry, bool isRenewable)
    {
        _entries.Add(entry);
        if (isRenewable) _isRenewable.Add(entry.Address);
    }

    void BuildPictures(List<PictureSource> pictures)
    {
        var groups = pictures.GroupBy(p => p.Address[..(p.Address.LastIndexOf('/') + 1)])
            .Select(g => new PictureGroup(g.Key, [.. g])).ToList();
        Parallel.ForEach(groups, group =>
        {
            if (group.Build(FolderOf(group.Name), _faults) is not { } entries) return;
            lock (_entries)
                foreach (var entry in entries) AddEntry(entry, IsRenewable(group.Name));
        });
    }

    OutputFolder FolderOf(string address) => IsRenewable(address) ? _renewable : _installed;

    /// <summary>Whether the address lies in a folder whose top name ends in "CDN".</summary>
    static bool IsRenewable(string address)
    {
        var parts = address.Split('/');
        return parts.Length > 3 && parts[2].EndsWith("CDN", StringComparison.Ordinal);
    }
}
