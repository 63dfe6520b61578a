using Tarnmere.Engine.Storage;

namespace Tarnmere.Playtest;

/// <summary>Copies saves between the bot's memory and a folder that the game reads as XDG_DATA_HOME.</summary>
static class DataFolder
{
    public static MemoryDisk Read(string folder)
    {
        if (!Directory.Exists(SavesIn(folder))) throw new DirectoryNotFoundException($"There is no save in {SavesIn(folder)}.");
        using var source = Open(folder);
        var disk = new MemoryDisk();
        Copy(source, disk);
        return disk;
    }

    /// <summary>Replaces the save in the folder.</summary>
    public static void Write(IDisk disk, string folder)
    {
        using var target = Open(folder);
        foreach (var name in target.Names.Except(disk.Names)) target.Delete(name);
        Copy(disk, target);
        target.FlushNames();
    }

    /// <summary>The folder itself, as the game opens it.</summary>
    public static FolderDisk Open(string folder) => new(SavesIn(folder));

    static string SavesIn(string folder) => Path.Combine(folder, "Tarnmere", "saves");

    static void Copy(IDisk from, IDisk to)
    {
        foreach (var name in from.Names) to.Write(name, from.Read(name));
    }
}
