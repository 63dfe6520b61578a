using Tarnmere.ContentBuilder.Checks;
using Tarnmere.ContentBuilder.Pictures;
using Tarnmere.ContentBuilder.Readers;

namespace Tarnmere.ContentBuilder;

/// <summary>Turns source folders into content that the game can load.</summary>
public sealed class Builder(BuildOptions options)
{
    readonly Faults _faults = new();

    /// <summary>Everything that was wrong in the last run, sorted by file and line.</summary>
    public IReadOnlyList<Fault> Faults => [.. _faults.Sorted];

    /// <summary>Builds. False when there are faults; the output then stays as it was.</summary>
    public bool Run()
    {
        using var alone = Alone.In(options.Output);
        var packages = new Packages(options.Packages);
        if (!packages.AreFetched) packages.Fetch();
        var sources = SourceTree.Scan(options.Sources);
        var product = new Product(options.Output, packages, _faults);
        var pictures = new PictureCache(Path.Combine(options.Output, "cache"));
        ReadAll(sources, product, [new PictureReader(pictures), new FontReader(), new SoundReader(), new PlainReader()]);

        var view = new ContentView(product.ItemsByAddress(), sources, _faults);
        foreach (var check in ContentChecks.All) check.Run(view);
        if (_faults.Any) return false;

        var (installed, renewable) = product.Catalogs();
        product.Installed.WriteCatalog(installed);
        product.Renewable.WriteCatalog(renewable);
        product.Installed.Sweep(installed);
        product.Renewable.Sweep(renewable);
        pictures.Sweep();
        return true;
    }

    void ReadAll(IReadOnlyList<SourceFile> sources, Product product, IReadOnlyList<ISourceReader> readers)
    {
        var filesOfReader = readers.Select(_ => new List<SourceFile>()).ToArray();
        foreach (var source in sources)
        {
            var reader = 0;
            while (reader < readers.Count && !readers[reader].Takes(source)) reader++;
            if (reader < readers.Count) filesOfReader[reader].Add(source);
            else _faults.Add(source, 0, $"files with the ending \"{source.Ending}\" mean nothing here.");
        }
        for (var i = 0; i < readers.Count; i++) readers[i].Read(filesOfReader[i], product);
    }
}
