using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Assets.Renewal;

namespace Tarnmere.ContentBuilder;

/// <summary>The output of a run so far. Readers add to it from many threads.</summary>
internal sealed class Product(string output, Packages packages, Faults faults)
{
    readonly List<ContentItem> _items = [];
    readonly List<CatalogEntry> _installed = [], _renewable = [];

    public Packages Packages => packages;
    public Faults Faults => faults;
    public OutputFolder Installed { get; } = new(Path.Combine(output, ContentFolder.Installed));
    public OutputFolder Renewable { get; } = new(Path.Combine(output, ContentFolder.Renewable));

    /// <summary>Font files on this machine, by their address.</summary>
    public Dictionary<string, string> FontFiles { get; } = [];

    /// <summary>Address aliases; an existing address wins over an alias.</summary>
    public List<SharedAddress> Shared { get; } = [];

    /// <summary>Third-party work that is in no package.</summary>
    public List<string> FurtherCredits { get; } = [];

    public OutputFolder FolderOf(string address) => RenewableContent.CanRenew(address) ? Renewable : Installed;

    /// <summary>Records where an address comes from; its catalog entry follows.</summary>
    public void Add(ContentItem item)
    {
        lock (_items) _items.Add(item);
    }

    /// <summary>Adds an address with a file of its own.</summary>
    public void Add(ContentItem item, byte[] bytes)
    {
        Add(item);
        AddEntry(item.Address, new CatalogEntry(item.Address, item.Kind, FolderOf(item.Address).Write(bytes), bytes.Length, ""));
    }

    /// <param name="address">Decides the catalog; for pages, which have no address in the tree, that of their pictures.</param>
    public void AddEntry(string address, CatalogEntry entry)
    {
        lock (_items) (RenewableContent.CanRenew(address) ? _renewable : _installed).Add(entry);
    }

    /// <summary>All addresses. Duplicates are faults.</summary>
    public IReadOnlyDictionary<string, ContentItem> ItemsByAddress()
    {
        var byAddress = new Dictionary<string, ContentItem>();
        foreach (var item in _items.OrderBy(i => i.Source.Path, StringComparer.Ordinal).ThenBy(i => i.Line))
            if (!byAddress.TryAdd(item.Address, item))
                faults.Add(item.Source, item.Line, $"{item.Address} is made by {byAddress[item.Address].Place} already.");
        foreach (var shared in Shared) Share(shared, byAddress);
        return byAddress;
    }

    void Share(SharedAddress shared, Dictionary<string, ContentItem> items)
    {
        var found = items.Values.Where(i => shared.Covers(i.Address)).ToArray();
        if (found.Length == 0) faults.Add(shared.List, shared.Line, $"there is nothing at {shared.From}.");
        foreach (var item in found)
        {
            var address = shared.To + item.Address[shared.From.Length..];
            if (items.TryAdd(address, item with { Address = address })) ShareEntry(item.Address, address);
        }
    }

    public (Catalog Installed, Catalog Renewable) Catalogs() => (new Catalog(_installed), new Catalog(_renewable));

    void ShareEntry(string from, string to)
    {
        // Missing after a fault in the source.
        if (_installed.Concat(_renewable).FirstOrDefault(e => e.Address == from) is not { } entry) return;
        AddEntry(to, entry with { Address = to });
        if (RenewableContent.CanRenew(from) == RenewableContent.CanRenew(to)) return;
        // Each catalog is complete by itself, since one can be renewed without the other.
        FolderOf(to).CopyFrom(FolderOf(from), entry.File);
        var pages = (RenewableContent.CanRenew(from) ? _renewable : _installed).Where(e => e.Address == entry.File);
        if (pages.FirstOrDefault() is { } page && !(RenewableContent.CanRenew(to) ? _renewable : _installed).Contains(page)) AddEntry(to, page);
    }
}
