namespace Tarnmere.Bench;

/// <summary>Garbage makes the game stutter sooner or later, so a frame makes none, even when everything moves.</summary>
sealed class IdleMemory(string name, Func<Host> open, double limit = 0) : Figure(name, limit, "bytes")
{
    const int Rounds = 5, Frames = 200;

    protected override IEnumerable<double> Measure()
    {
        using var host = open();
        for (var i = 0; i < Frames; i++) host.RunFrame();
        for (var round = 0; round < Rounds; round++)
        {
            var before = GC.GetTotalAllocatedBytes(precise: true);
            for (var i = 0; i < Frames; i++) host.RunFrame();
            yield return (GC.GetTotalAllocatedBytes(precise: true) - before) / (double)Frames;
        }
    }
}
