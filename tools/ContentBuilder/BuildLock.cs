using Tarnmere.Engine.Storage;

namespace Tarnmere.ContentBuilder;

/// <summary>Locks a folder against other runs: two builds may start at the same time, of the game and of its tests.</summary>
internal static class BuildLock
{
    public static IDisposable Acquire(string folder)
    {
        Directory.CreateDirectory(folder);
        var path = Path.Combine(folder, ".lock");
        while (true)
        {
            try { return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException failure) when (FolderDisk.IsSharingViolation(failure)) { Thread.Sleep(50); }
        }
    }
}
