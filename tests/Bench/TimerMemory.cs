using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Game.Core;

namespace Tarnmere.Bench;

/// <summary>Countdowns run all the time.</summary>
sealed class TimerMemory() : Figure("memory allocated in a frame with a hundred running timers", 0, "bytes")
{
    const int Frames = 600, Timers = 100;

    protected override IEnumerable<double> Measure()
    {
        var clock = new ManualClock();
        using var host = new Host(new HeadlessBackend(), clock, seed: 1);
        for (var i = 0; i < Timers; i++) TimerMgr.Inst.AddTimer(new TimerUnit(float.MaxValue, null));
        TimerMgr.Inst.m_pClockTimer += static () => { };
        foreach (var bytes in BytesOfOne(Frames, () => Play(host, clock, Frames))) yield return bytes;
    }
}
