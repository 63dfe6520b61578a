using System.Text;
using Tarnmere.Engine.Assets;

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

    /// <summary>The file's own ending, which says what it is (".svg").</summary>
    public string Ending => System.IO.Path.GetExtension(Name);

    /// <summary>
    /// The path without the file's own ending: "Kit/panel.png.svg" is "Assets/Kit/panel.png". A text may do with one
    /// ending: "Notes.txt" is "Assets/Notes.txt".
    /// </summary>
    public string Address
    {
        get
        {
            var address = "Assets/" + Path[..^Ending.Length];
            return System.IO.Path.HasExtension(address) ? address
                : Ending == ".txt" ? address + Ending
                : throw new ContentFault(0, $"the name needs the ending of its address before its own, as in \"panel.png{Ending}\".");
        }
    }

    /// <summary>The folder as the start of addresses ("Assets/AddressableAsset/Common/Kit/").</summary>
    public string Folder => "Assets/" + Path[..(Path.LastIndexOf('/') + 1)];

    public byte[] Bytes => _bytes ??= File.ReadAllBytes(System.IO.Path.Combine(root, Path));
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>The lines without their ends; line 1 is the first.</summary>
    public string[] Lines => Text.Replace("\r", "").Split('\n');

    public string Hash => _hash ??= ContentHash.Of(Bytes);
}
