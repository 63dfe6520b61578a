using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder;

/// <summary>What a run has made so far. Readers add to it from many threads.</summary>
internal sealed class Product(string output, Packages packages, Faults faults)
{
    readonly List<ContentItem> _items = [];
    readonly List<CatalogEntry> _installed = [], _renewable = [];

    public Packages Packages => packages;
    public Faults Faults => faults;
    public OutputFolder Installed { get; } = new(Path.Combine(output, ContentFolder.Installed));
    public OutputFolder Renewable { get; } = new(Path.Combine(output, ContentFolder.Renewable));

    public OutputFolder FolderOf(string address) => IsRenewable(address) ? Renewable : Installed;

    /// <summary>Notes where an address comes from; its catalog entry follows.</summary>
    public void Add(ContentItem item)
    {
        lock (_items) _items.Add(item);
    }

    /// <summary>Adds an address with a file of its own.</summary>
    public void Add(ContentItem item, byte[] bytes, string ending)
    {
        Add(item);
        AddEntry(item.Address, new CatalogEntry(item.Address, item.Kind, FolderOf(item.Address).Write(bytes, ending), bytes.Length, ""));
    }

    /// <param name="address">Decides the catalog; for pages, which have no address in the tree, that of their pictures.</param>
    public void AddEntry(string address, CatalogEntry entry)
    {
        var entries = IsRenewable(address) ? _renewable : _installed;
        lock (_items) entries.Add(entry);
    }

    /// <summary>All addresses; those made twice are faults.</summary>
    public IReadOnlyDictionary<string, ContentItem> ItemsByAddress()
    {
        var byAddress = new Dictionary<string, ContentItem>();
        foreach (var item in _items.OrderBy(i => i.Source.Path, StringComparer.Ordinal).ThenBy(i => i.Line))
            if (!byAddress.TryAdd(item.Address, item))
                faults.Add(item.Source, item.Line, $"{item.Address} is made by {byAddress[item.Address].Place} already.");
        return byAddress;
    }

    public (Catalog Installed, Catalog Renewable) Catalogs() => (new Catalog(_installed), new Catalog(_renewable));

    /// <summary>Whether the address lies in a folder whose top name ends in "CDN": such content can be renewed from a host.</summary>
    static bool IsRenewable(string address)
    {
        var parts = address.Split('/', 4);
        return parts.Length == 4 && parts[2].EndsWith("CDN", StringComparison.Ordinal);
    }
}
