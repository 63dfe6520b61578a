using Tarnmere.Engine.Storage;
using Tarnmere.Playtest;

namespace Tarnmere.Bench;

/// <summary>The save of somebody who has played every day for two months. The bot plays it once; it is kept in artifacts/bench.</summary>
static class LateSave
{
    const int Days = 60;

    static readonly string Folder = Path.Combine(ProjectFolder.Path, "artifacts", "bench", "late");

    /// <summary>A copy in memory.</summary>
    public static MemoryDisk Disk()
    {
        if (!Directory.Exists(Folder)) OwnProcess.PlayLateSave();
        return DataFolder.Read(Folder);
    }

    /// <summary>Writes a copy that the game reads with XDG_DATA_HOME set to the folder.</summary>
    public static void CopyTo(string folder) => DataFolder.Write(Disk(), folder);

    /// <summary>The last day is yesterday, so that the real game can go on from it.</summary>
    public static void Play()
    {
        Console.Error.WriteLine($"The bot plays {Days} days for a late game; that takes a few minutes.");
        var disk = new MemoryDisk();
        var options = new Options { Days = Days, Start = new SystemClock().Now.Date.AddDays(-Days) };
        var journal = new StringWriter();
        if (new Playthrough(options, disk, journal).Play().HasFailed) throw new InvalidOperationException($"The bot did not reach a late game.\n{journal}");
        DataFolder.Write(disk, Folder);
    }
}
