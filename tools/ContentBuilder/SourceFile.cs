using System.Text;

namespace Tarnmere.ContentBuilder;

/// <summary>One file below a source folder.</summary>
public sealed class SourceFile(string root, string path)
{
    byte[]? _bytes;
    string? _hash;

    /// <summary>From the source folder on, with forward slashes.</summary>
    public string Path { get; } = path;

    /// <summary>As faults name it: the source folder as it was given, then the path.</summary>
    public string Shown { get; } = System.IO.Path.Combine(root, path).Replace('\\', '/');

    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    /// <summary>The folder as the start of addresses ("Assets/AddressableAsset/Common/Kit/").</summary>
    public string Folder => "Assets/" + Path[..(Path.LastIndexOf('/') + 1)];

    public byte[] Bytes => _bytes ??= File.ReadAllBytes(System.IO.Path.Combine(root, Path));
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>The lines without their ends; line 1 is the first.</summary>
    public string[] Lines => Text.Replace("\r", "").Split('\n');

    public string Hash => _hash ??= ContentHash.Of(Bytes);
}
