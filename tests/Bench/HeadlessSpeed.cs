using Tarnmere.Engine.Backends.Headless;

namespace Tarnmere.Bench;

/// <summary>Days of play are tried in minutes.</summary>
sealed class HeadlessSpeed(string name, double limit, Action<Host> open) : Figure(name, limit, "times faster", isLeast: true)
{
    const int Rounds = 9, Frames = 3000;

    protected override IEnumerable<double> Measure()
    {
        var clock = new ManualClock();
        using var host = new Host(new HeadlessBackend(), clock, seed: 1);
        open(host);
        for (var round = 0; round < Rounds; round++)
        {
            var start = clock.Seconds;
            var taken = Time(() => Play(host, clock, Frames));
            yield return (clock.Seconds - start) / taken;
        }
    }
}
