namespace Tarnmere.Bench;

/// <summary>Garbage makes the game stutter sooner or later, so a quiet frame makes none.</summary>
sealed class IdleMemory() : Figure("memory allocated in a frame in which nothing happens", 0, "bytes")
{
    const int Rounds = 5, Frames = 200;

    protected override IEnumerable<double> Measure()
    {
        using var host = FullScreen.OpenWindow();
        for (var i = 0; i < Frames; i++) host.RunFrame();
        for (var round = 0; round < Rounds; round++)
        {
            var before = GC.GetTotalAllocatedBytes(precise: true);
            for (var i = 0; i < Frames; i++) host.RunFrame();
            yield return (GC.GetTotalAllocatedBytes(precise: true) - before) / (double)Frames;
        }
    }
}
