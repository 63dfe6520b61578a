namespace Tarnmere.ContentBuilder.Readers;

/// <summary>Turns source files of one sort into content.</summary>
internal interface ISourceReader
{
    bool Takes(SourceFile file);

    /// <summary>Reads all files that it accepts, sorted by path. Faults are recorded and end only the file or row they are in.</summary>
    void Read(IReadOnlyList<SourceFile> files, Product product);
}
