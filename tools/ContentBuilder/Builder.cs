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

    /// <summary>False when nothing had changed since the run before.</summary>
    public bool HasBuilt { get; private set; }

    string StampFile => Path.Combine(options.Output, "built");

    /// <summary>Builds what has changed. False when there are faults; the output then stays as it was.</summary>
    public bool Run()
    {
        using var alone = BuildLock.Acquire(options.Output);
        var packages = new Packages(options.Packages);
        if (!packages.AreFetched) packages.Fetch();
        var sources = SourceTree.Scan(options.Sources);
        var fingerprint = Fingerprint.Of(sources, packages);
        var product = new Product(options.Output, packages, _faults);
        if (File.Exists(StampFile) && File.ReadAllText(StampFile) == fingerprint && product.Installed.IsWhole && product.Renewable.IsWhole) return true;

        HasBuilt = true;
        var pictures = new PictureCache(Path.Combine(options.Output, "cache"));
        // The first reader that accepts a file reads it. Fonts come before the texts that are checked with them.
        ReadAll(sources, product,
        [
            new ListReader(), new PictureReader(pictures), new FontReader(), new SoundReader(), new LayoutReader(), new RigTableReader(), new TableReader(),
            new PlainReader(),
        ]);
        var view = new ContentView(product.ItemsByAddress(), sources, _faults);
        if (!_faults.AnyGap)
            foreach (var check in ContentChecks.All) check.Run(view);
        if (_faults.Any) return false;

        OutputFolder.WriteWhole(Path.Combine(options.Output, Credits.FileName), Credits.Write(packages, product.FurtherCredits));
        ProgramIcon.Write(sources, options.Output);
        var (installed, renewable) = product.Catalogs();
        product.Installed.WriteCatalog(installed);
        product.Renewable.WriteCatalog(renewable);
        product.Installed.Sweep(installed);
        product.Renewable.Sweep(renewable);
        pictures.Sweep();
        OutputFolder.WriteWhole(StampFile, fingerprint);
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
