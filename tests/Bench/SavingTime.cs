using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Engine.Storage;

namespace Tarnmere.Bench;

/// <summary>How much longer a frame takes when all of a late game's files are saved in it, on a real disk.</summary>
sealed class SavingTime() : Figure("saving everything of a late game, time taken from the frame", 15, "ms")
{
    const int Rounds = 30, Files = 9, FileSize = 40_000;

    protected override IEnumerable<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-bench").FullName;
        using (var host = FullScreen.Fill(new Host(new HeadlessBackend(), new SystemClock(), seed: 1) { Saves = new SaveFolder(new FolderDisk(folder)) }))
        {
            for (var round = 0; round < Rounds; round++)
            {
                var quiet = Time(() => host.RunFrame());
                var saving = Time(() =>
                {
                    for (var file = 0; file < Files; file++) host.Saves.Save($"{file}.save", new byte[FileSize]);
                    host.RunFrame();
                });
                yield return (saving - quiet) * 1000;
                host.Saves.Flush();
            }
        }
        Directory.Delete(folder, recursive: true);
    }
}
