using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Tarnmere.Engine.Assets.Renewal;

/// <summary>
/// Content that comes with the game and can be renewed from a host. The host serves the same folder as the content builder
/// writes it, from a web server or any folder. Without a host the content is always up to date and complete.
/// </summary>
/// <remarks>
/// A renewal has three steps: <see cref="Check"/> asks for the name of the host's catalog, <see cref="Update"/> fetches that
/// catalog, <see cref="Download"/> the files. From the second step on an address is present only once its file is downloaded.
/// </remarks>
public sealed partial class RenewableContent : ContentFolder
{
    /// <summary>On the host: the name of the current catalog, which is a file like all others.</summary>
    public const string CurrentFile = "catalog.hash";

    /// <summary>Ending of all built files.</summary>
    public const string FileEnding = ".bundle";

    /// <summary>
    /// Beside the downloaded catalog: which one that is, and which installed one it replaces. So a torn catalog does not count,
    /// and neither does one that is older than the game.
    /// </summary>
    const string MarkFile = "replaces";

    const string UnfinishedEnding = ".part";
    const long LargestCatalog = 64 << 20;
    const int FilesAtOnce = 4;
    static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(20);

    readonly string _downloads;
    readonly IContentHost? _host;
    readonly ConcurrentDictionary<string, string> _files = [];
    string _version;

    /// <param name="installed">The folder that came with the game.</param>
    /// <param name="downloads">Where downloaded files are kept.</param>
    /// <param name="host">A web address or a folder; empty for none.</param>
    public RenewableContent(string installed, string downloads, string host) : base(installed, ReadCatalog(installed))
    {
        _downloads = downloads;
        _host = host == "" ? null
            : host.StartsWith("http", StringComparison.OrdinalIgnoreCase) ? new WebHost(new Uri(host.TrimEnd('/') + "/"), a => Redirect?.Invoke(a) ?? a)
            : new FolderHost(host);
        _version = VersionOf(installed);
        if (File.Exists(In(downloads, MarkFile)) && File.Exists(In(downloads, Catalog.FileName))
            && VersionOf(downloads) is var renewed && File.ReadAllText(In(downloads, MarkFile)) == MarkOf(renewed))
            (Catalog, _version) = (ReadCatalog(downloads), renewed);
        FindFiles();
    }

    /// <summary>Changes the address of every request to a web host. Null changes nothing.</summary>
    public Func<Uri, Uri>? Redirect { get; set; }

    /// <summary>Gives files that lie elsewhere on this device, by name; null for those that do not.</summary>
    public Func<string, string?>? FindElsewhere { get; set; }

    /// <summary>Whether a content host is configured.</summary>
    public bool HasHost => _host != null;

    /// <summary>Whether the host can be asked: the device has a network.</summary>
    public bool IsReachable => _host?.IsReachable ?? true;

    /// <summary>Asks whether the host has newer catalogs.</summary>
    public ContentCheck Check()
    {
        var check = new ContentCheck();
        if (_host != null)
            check.Start(async stop =>
            {
                if (await FetchVersion(stop) != _version) check.Changed = [Renewable];
            });
        return check;
    }

    /// <summary>Takes the host's catalog over. Assets in memory stay as they are until they are reloaded.</summary>
    public ContentTask Update()
    {
        var update = new ContentTask();
        if (_host != null)
            update.Start(async stop =>
            {
                var version = await FetchVersion(stop);
                if (version == _version) return;
                var bytes = await FetchText(version + FileEnding, LargestCatalog, stop);
                if (ContentHash.Of(bytes) != version) throw new InvalidDataException("The catalog was damaged on its way.");
                var catalog = Catalog.Parse(System.Text.Encoding.UTF8.GetString(bytes));
                if (catalog.Entries.FirstOrDefault(e => !FileName().IsMatch(e.File)) is { } wrong)
                    throw new InvalidDataException($"The catalog names a file \"{wrong.File}\".");
                Directory.CreateDirectory(_downloads);
                // A catalog counts once the mark beside it is right, so the mark goes first and comes last.
                File.Delete(In(_downloads, MarkFile));
                WriteWhole(In(_downloads, Catalog.FileName), bytes);
                WriteWhole(In(_downloads, MarkFile), System.Text.Encoding.UTF8.GetBytes(MarkOf(version)));
                (Catalog, _version) = (catalog, version);
            });
        return update;
    }

    /// <summary>Fetches all files that these addresses lack.</summary>
    public ContentDownload Download(IEnumerable<string> addresses)
    {
        var missing = Missing(addresses).ToArray();
        var download = new ContentDownload(missing.Sum(e => e.Bytes - BegunBytes(e)));
        if (missing.Length > 0)
            download.Start(async stop =>
            {
                if (_host == null) throw new InvalidOperationException("Files are missing, and there is no content host.");
                Directory.CreateDirectory(_downloads);
                var options = new ParallelOptions { MaxDegreeOfParallelism = FilesAtOnce, CancellationToken = stop };
                await Parallel.ForEachAsync(missing, options, async (entry, stopped) => await Fetch(entry, download, stopped));
            });
        return download;
    }

    /// <summary>Forgets everything that was downloaded: the content is again what came with the game.</summary>
    public void DeleteDownloads()
    {
        if (Directory.Exists(_downloads)) Directory.Delete(_downloads, recursive: true);
        (Catalog, _version) = (ReadCatalog(Path), VersionOf(Path));
        FindFiles();
    }

    internal override string? Locate(string file) => FindElsewhere?.Invoke(file) ?? _files.GetValueOrDefault(file);

    IEnumerable<CatalogEntry> Missing(IEnumerable<string> addresses) =>
        addresses.Select(Catalog.Find).OfType<CatalogEntry>().Where(e => Locate(e.File) == null).DistinctBy(e => e.File);

    void FindFiles()
    {
        _files.Clear();
        foreach (var folder in (ReadOnlySpan<string>)[Path, _downloads])
            if (Directory.Exists(folder))
                foreach (var file in Directory.EnumerateFiles(folder, "*" + FileEnding)) _files[System.IO.Path.GetFileName(file)] = file;
    }

    async Task<string> FetchVersion(CancellationToken stop)
    {
        var version = System.Text.Encoding.ASCII.GetString(await FetchText(CurrentFile, 256, stop)).Trim();
        return FileName().IsMatch(version + FileEnding)
            ? version : throw new InvalidDataException("The content host answers with something else than content.");
    }

    async Task<byte[]> FetchText(string name, long longest, CancellationToken stop)
    {
        var bytes = new MemoryStream();
        await Receive(name, 0, bytes, longest, _ => { }, stop);
        return bytes.ToArray();
    }

    /// <summary>Goes on with what an earlier download left, and puts the file in its place only when it is right.</summary>
    async Task Fetch(CatalogEntry entry, ContentDownload download, CancellationToken stop)
    {
        var unfinished = Unfinished(entry);
        long begun;
        using (var file = new FileStream(unfinished, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None))
        {
            begun = file.Length;
            await Receive(entry.File, begun, file, entry.Bytes, download.Count, stop);
            // Once renamed, the file is never verified again.
            file.Flush(flushToDisk: true);
        }
        var length = LengthOf(unfinished);
        if (length < entry.Bytes) throw new IOException($"{entry.File} broke off.");
        if (length > entry.Bytes || ContentHash.OfFile(unfinished) + FileEnding != entry.File)
        {
            File.Delete(unfinished);
            download.Count(begun - length);
            throw new InvalidDataException($"{entry.File} was damaged on its way.");
        }
        var place = In(_downloads, entry.File);
        File.Move(unfinished, place, overwrite: true);
        _files[entry.File] = place;
    }

    async Task Receive(string name, long from, Stream into, long longest, Action<long> count, CancellationToken stop)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(stop);
        patience.CancelAfter(LongestSilence);
        var (content, begins) = await _host!.Open(name, from, patience.Token);
        await using var _ = content;
        if (into.Length > begins)
        {
            count(begins - into.Length);
            into.SetLength(begins);
        }
        into.Position = begins;
        var buffer = new byte[1 << 16];
        while (into.Length <= longest)
        {
            patience.CancelAfter(LongestSilence);
            var received = await content.ReadAsync(buffer, patience.Token);
            if (received == 0) return;
            await into.WriteAsync(buffer.AsMemory(0, received), stop);
            count(received);
        }
    }

    /// <summary>What an earlier download left of a file. One that should be complete but is not in its place is no good.</summary>
    long BegunBytes(CatalogEntry entry)
    {
        var length = LengthOf(Unfinished(entry));
        if (length < entry.Bytes) return length;
        File.Delete(Unfinished(entry));
        return 0;
    }

    string Unfinished(CatalogEntry entry) => In(_downloads, entry.File + UnfinishedEnding);

    static long LengthOf(string path) => File.Exists(path) ? new FileInfo(path).Length : 0;

    string MarkOf(string version) => $"{version} {VersionOf(Path)}";
    static string VersionOf(string folder) => ContentHash.OfFile(In(folder, Catalog.FileName));

    static string In(string folder, string name) => System.IO.Path.Combine(folder, name);

    static void WriteWhole(string path, byte[] bytes)
    {
        File.WriteAllBytes(path + UnfinishedEnding, bytes);
        File.Move(path + UnfinishedEnding, path, overwrite: true);
    }

    /// <summary>Names that come from outside must not lead out of the folder.</summary>
    [GeneratedRegex(@"^[0-9a-f]{32}\.bundle$")]
    private static partial Regex FileName();
}
