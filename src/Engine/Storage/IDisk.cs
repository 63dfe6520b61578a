namespace Tarnmere.Engine.Storage;

/// <summary>
/// One flat folder of files. Every call either succeeds or throws. After a power cut a name that was created,
/// moved or deleted since the last <see cref="FlushNames"/> may be as it was before.
/// </summary>
public interface IDisk : IDisposable
{
    /// <summary>The files. Throws when the folder cannot be reached: that is not the same as an empty one.</summary>
    IReadOnlyList<string> Names { get; }

    /// <summary>The whole file, or null when the folder is there and holds none. A file too long to be a saved one reads as empty.</summary>
    byte[]? Read(string name);

    /// <summary>Creates or replaces a file. Its content is durable when this returns; interrupted, it may hold anything.</summary>
    void Write(string name, ReadOnlySpan<byte> content);

    /// <summary>Renames a file, replacing any file of the new name.</summary>
    void Move(string from, string to);

    /// <summary>Deletes a file; one that is missing is no failure.</summary>
    void Delete(string name);

    void FlushNames();
}
