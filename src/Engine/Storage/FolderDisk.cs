using System.Runtime.InteropServices;

namespace Tarnmere.Engine.Storage;

/// <summary>
/// A folder of the machine. One running game owns it: the system gives the ownership back however the process ends.
/// A folder that cannot be written yet can be read; every write tries again to own it first.
/// </summary>
public sealed partial class FolderDisk : IDisk
{
    const string LockName = "in-use";

    readonly string _folder;
    readonly Lock _gate = new();
    FileStream? _lock;

    /// <param name="folder">Made when it is missing.</param>
    /// <param name="patience">Seconds given to a game that is just ending, as after a restart.</param>
    /// <exception cref="FolderInUseException">Another game has it.</exception>
    public FolderDisk(string folder, double patience = 5)
    {
        _folder = folder;
        for (var left = patience; ; left -= 0.05)
        {
            try
            {
                Own();
                return;
            }
            catch (FolderInUseException) when (left > 0) { Thread.Sleep(50); }
            catch (Exception failure) when (failure is IOException and not FolderInUseException or UnauthorizedAccessException)
            {
                Log.Error($"The folder {folder} cannot be written: {failure.Message}");
                return;
            }
        }
    }

    public IReadOnlyList<string> Names =>
        Directory.Exists(_folder) ? [.. Directory.EnumerateFiles(_folder).Select(p => Path.GetFileName(p))] : [];

    public byte[]? Read(string name)
    {
        try { return File.ReadAllBytes(PathOf(name)); }
        catch (Exception failure) when (failure is FileNotFoundException or DirectoryNotFoundException) { return null; }
    }

    public void Write(string name, ReadOnlySpan<byte> content)
    {
        Own();
        using var file = File.OpenHandle(PathOf(name), FileMode.Create, FileAccess.Write);
        RandomAccess.Write(file, content, 0);
        RandomAccess.FlushToDisk(file);
    }

    public void Move(string from, string to)
    {
        Own();
        File.Move(PathOf(from), PathOf(to), overwrite: true);
    }

    public void Delete(string name)
    {
        Own();
        File.Delete(PathOf(name));
    }

    public void FlushNames()
    {
        // Windows keeps a journal of names; elsewhere the folder itself has to be flushed like a file.
        if (OperatingSystem.IsWindows()) return;
        var handle = OpenFolder(_folder, 0);
        if (handle < 0) throw new IOException($"Cannot open {_folder} to flush it.", Marshal.GetLastPInvokeError());
        var result = Flush(handle);
        var error = Marshal.GetLastPInvokeError();
        _ = Close(handle);
        if (result != 0) throw new IOException($"Cannot flush {_folder}.", error);
    }

    public void Dispose() => _lock?.Dispose();

    string PathOf(string name) => Path.Combine(_folder, name);

    void Own()
    {
        using var _ = _gate.EnterScope();
        if (_lock != null) return;
        Directory.CreateDirectory(_folder);
        try { _lock = new FileStream(PathOf(LockName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException failure) when (IsSharingViolation(failure)) { throw new FolderInUseException(_folder, failure); }
    }

    /// <summary>The system's number for "somebody else has it": Linux, macOS, Windows.</summary>
    internal static bool IsSharingViolation(IOException failure) =>
        failure.HResult == (OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsMacOS() ? 35 : 11);

    [LibraryImport("libc", EntryPoint = "open", SetLastError = true, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int OpenFolder(string path, int flags);

    [LibraryImport("libc", EntryPoint = "fsync", SetLastError = true)]
    private static partial int Flush(int handle);

    [LibraryImport("libc", EntryPoint = "close")]
    private static partial int Close(int handle);
}
