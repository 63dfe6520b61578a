namespace Tarnmere.Bench;

/// <summary>Garbage makes the game stutter sooner or later, so a frame makes none, even when everything moves.</summary>
/// <param name="fill">Puts something on a screen that is still empty.</param>
sealed class IdleMemory(string name, Action<Host> fill, double limit = 0) : Figure(name, limit, "bytes")
{
    const int Rounds = 5, Frames = 300;

    protected override IEnumerable<double> Measure()
    {
        var clock = new ManualClock();
        using var host = new Host(FullScreen.NewWindow(), clock, seed: 1);
        fill(host);
        Run();
        for (var round = 0; round < Rounds; round++)
        {
            var before = GC.GetTotalAllocatedBytes(precise: true);
            Run();
            yield return (GC.GetTotalAllocatedBytes(precise: true) - before) / (double)Frames;
        }

        void Run()
        {
            for (var i = 0; i < Frames; i++)
            {
                clock.Advance(1 / 60.0);
                host.RunFrame();
            }
        }
    }
}
