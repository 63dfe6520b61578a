namespace Tarnmere.ContentBuilder;

/// <summary>Finds the source files.</summary>
internal static class SourceTree
{
    /// <summary>All files of all folders, sorted by path. Hidden files are left out.</summary>
    public static IReadOnlyList<SourceFile> Scan(IReadOnlyList<string> roots)
    {
        var files = new SortedDictionary<string, SourceFile>(StringComparer.Ordinal);
        foreach (var root in roots)
            foreach (var file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories))
            {
                var path = Path.GetRelativePath(root, file).Replace('\\', '/');
                if (!path.StartsWith('.') && !path.Contains("/.")) files[path] = new SourceFile(root, path);
            }
        return [.. files.Values];
    }
}
