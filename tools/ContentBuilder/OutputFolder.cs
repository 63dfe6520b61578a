using System.Collections.Concurrent;
using System.Text;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Assets.Renewal;

namespace Tarnmere.ContentBuilder;

/// <summary>
/// A folder of built content. Files are named by content hash and take effect only once a catalog lists them, and the
/// catalog is replaced atomically: an interrupted run leaves the last content whole.
/// </summary>
internal sealed class OutputFolder
{
    readonly string _path;
    readonly ConcurrentDictionary<string, bool> _written = [];
    string _current = "";

    public OutputFolder(string path)
    {
        _path = path;
        Directory.CreateDirectory(path);
    }

    /// <summary>Writes a file, unless it is there already, and returns its name.</summary>
    public string Write(byte[] bytes)
    {
        var name = ContentHash.Of(bytes) + RenewableContent.FileEnding;
        if (_written.TryAdd(name, true) && !Has(name, bytes.Length)) WriteWhole(Path.Combine(_path, name), bytes);
        return name;
    }

    public bool Has(string name, long length)
    {
        var file = new FileInfo(Path.Combine(_path, name));
        return file.Exists && file.Length == length;
    }

    /// <summary>Copies a file from another folder of built content.</summary>
    public void CopyFrom(OutputFolder other, string name)
    {
        if (!File.Exists(Path.Combine(_path, name))) WriteWhole(Path.Combine(_path, name), File.ReadAllBytes(Path.Combine(other._path, name)));
    }

    /// <summary>Whether there is a catalog with all its files.</summary>
    public bool IsWhole
    {
        get
        {
            var catalog = Path.Combine(_path, Catalog.FileName);
            if (!File.Exists(catalog)) return false;
            var files = new DirectoryInfo(_path).EnumerateFiles().ToDictionary(f => f.Name, f => f.Length);
            return Catalog.Parse(File.ReadAllText(catalog)).Entries.All(e => files.TryGetValue(e.File, out var length) && length == e.Bytes);
        }
    }

    /// <summary>Replaces the catalog. The same text also becomes a file like all others, whose name a content host publishes.</summary>
    public void WriteCatalog(Catalog catalog)
    {
        var text = Encoding.UTF8.GetBytes(catalog.ToString());
        _current = Write(text);
        WriteWhole(Path.Combine(_path, Catalog.FileName), text);
        WriteWhole(Path.Combine(_path, RenewableContent.CurrentFile), Path.GetFileNameWithoutExtension(_current));
    }

    /// <summary>Removes what the catalog does not name.</summary>
    public void Sweep(Catalog catalog)
    {
        var kept = catalog.Entries.Select(e => e.File).Concat([Catalog.FileName, RenewableContent.CurrentFile, _current]).ToHashSet();
        foreach (var file in Directory.EnumerateFiles(_path))
            if (!kept.Contains(Path.GetFileName(file))) File.Delete(file);
    }

    public static void WriteWhole(string path, string text) => WriteWhole(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Writes a temporary file and renames it, so that no reader ever sees half a file.</summary>
    public static void WriteWhole(string path, byte[] bytes)
    {
        var half = path + ".new";
        File.WriteAllBytes(half, bytes);
        File.Move(half, path, overwrite: true);
    }
}
