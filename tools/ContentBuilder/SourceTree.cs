namespace Tarnmere.ContentBuilder;

/// <summary>Finds the source files.</summary>
internal static class SourceTree
{
    /// <summary>
    /// All files of all folders, sorted by path, except hidden ones and documentation (".md"). Of two with the same path the later
    /// folder's counts.
    /// </summary>
    public static IReadOnlyList<SourceFile> Scan(IReadOnlyList<string> roots)
    {
        var files = new SortedDictionary<string, SourceFile>(StringComparer.Ordinal);
        foreach (var root in roots)
        {
            if (!Directory.Exists(root)) throw new BuildException($"There is no source folder {root}.");
            foreach (var file in new DirectoryInfo(root).EnumerateFiles("*", SearchOption.AllDirectories))
            {
                var path = Path.GetRelativePath(root, file.FullName).Replace('\\', '/');
                if (!path.StartsWith('.') && !path.Contains("/.") && file.Extension != ".md") files[path] = new SourceFile(root, path, file);
            }
        }
        return [.. files.Values];
    }
}
