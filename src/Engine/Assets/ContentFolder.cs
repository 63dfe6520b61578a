namespace Tarnmere.Engine.Assets;

/// <summary>A folder of built content: its catalog and the files that it names.</summary>
public class ContentFolder(string path, Catalog catalog)
{
    /// <summary>What comes with the game.</summary>
    public const string Installed = "installed";

    /// <summary>What comes with the game and can also be renewed from a content host.</summary>
    public const string Renewable = "renewable";

    Prefetcher? _prefetcher;

    public string Path { get; } = path;
    public Catalog Catalog { get; protected set; } = catalog;

    /// <summary>Reads the catalog of a folder.</summary>
    public static ContentFolder Open(string path) => new(path, ReadCatalog(path));

    /// <summary>Reads the catalog of what comes with the program. Needs no engine, so it can be done while a window opens.</summary>
    public static ContentFolder OpenInstalled() => Open(System.IO.Path.Combine(Find(), Installed));

    /// <summary>
    /// Where the built content lies: beside the program, in its bundle on macOS, or, while it is being developed, in the
    /// artifacts of the source tree.
    /// </summary>
    public static string Find()
    {
        for (var folder = AppContext.BaseDirectory; folder != null; folder = System.IO.Path.GetDirectoryName(folder))
            foreach (var name in (ReadOnlySpan<string>)["content", "Resources/content", "artifacts/content"])
            {
                var candidate = System.IO.Path.Combine(folder, name);
                if (File.Exists(System.IO.Path.Combine(candidate, Installed, Catalog.FileName))) return candidate;
            }
        throw new DirectoryNotFoundException("There is no built content beside the program. Build it with the content builder.");
    }

    /// <summary>Begins to read assets that will be loaded as soon as there is an engine with a window.</summary>
    public void ReadAhead(params ReadOnlySpan<string> addresses)
    {
        _prefetcher ??= new Prefetcher(this);
        foreach (var address in addresses) _prefetcher.Read(address);
    }

    internal Task<object>? TakeReadAhead(string address) => _prefetcher?.Take(address);

    /// <summary>Where a file of the catalog lies on this device, or null when it has not been fetched yet.</summary>
    internal virtual string? Locate(string file) => System.IO.Path.Combine(Path, file);

    protected static Catalog ReadCatalog(string path) => Catalog.Parse(File.ReadAllText(System.IO.Path.Combine(path, Catalog.FileName)));
}
