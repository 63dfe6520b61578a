using System.Collections.Concurrent;

namespace Tarnmere.Engine.Storage;

/// <summary>Files that live as long as this object: for tests, bots and previews, which must not touch a player's progress.</summary>
public sealed class MemoryDisk : IDisk
{
    readonly ConcurrentDictionary<string, byte[]> _files = new();

    public IReadOnlyList<string> Names => [.. _files.Keys];
    public byte[]? Read(string name) => _files.GetValueOrDefault(name);
    public void Write(string name, ReadOnlySpan<byte> content) => _files[name] = content.ToArray();
    public void Delete(string name) => _files.TryRemove(name, out _);
    public void FlushNames() { }
    public void Dispose() { }

    public void Move(string from, string to)
    {
        if (!_files.TryRemove(from, out var content)) throw new FileNotFoundException($"There is no file \"{from}\" to move.", from);
        _files[to] = content;
    }
}
