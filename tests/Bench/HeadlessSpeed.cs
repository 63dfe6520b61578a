using Tarnmere.Engine.Backends.Headless;

namespace Tarnmere.Bench;

/// <summary>Days of play are tried in minutes.</summary>
sealed class HeadlessSpeed() : Figure("headless home with 15 fish and 20 decorations, against real time", 200, "times faster", isLeast: true)
{
    const int Rounds = 9, Frames = 3000;
    const double FrameSeconds = 1 / 60.0;

    protected override IEnumerable<double> Measure()
    {
        var clock = new ManualClock();
        using var host = new Host(new HeadlessBackend(), clock, seed: 1);
        FullAquarium.OpenHome(host);
        for (var round = 0; round < Rounds; round++)
        {
            yield return Frames * FrameSeconds / Time(() =>
            {
                for (var i = 0; i < Frames; i++)
                {
                    clock.Advance(FrameSeconds);
                    host.RunFrame();
                }
            });
        }
    }
}
