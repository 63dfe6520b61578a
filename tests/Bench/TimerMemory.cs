using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Game.Core;

namespace Tarnmere.Bench;

/// <summary>Countdowns run all the time.</summary>
sealed class TimerMemory() : Figure("memory allocated in a frame with a hundred running timers", 0, "bytes")
{
    const int Rounds = 5, Frames = 600, Timers = 100;

    protected override IEnumerable<double> Measure()
    {
        var clock = new ManualClock();
        using var host = new Host(new HeadlessBackend(), clock, seed: 1);
        for (var i = 0; i < Timers; i++) TimerMgr.Inst.AddTimer(new TimerUnit(float.MaxValue, null));
        TimerMgr.Inst.m_pClockTimer += static () => { };
        Run();
        for (var round = 0; round < Rounds; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Run();
            yield return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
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
