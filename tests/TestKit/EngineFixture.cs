using System.Numerics;
using Tarnmere.Engine;
using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Engine.Scene;

namespace Tarnmere.TestKit;

/// <summary>A headless engine on a clock that the test drives. Test classes derive from it; each test gets a fresh one.</summary>
public abstract class EngineFixture : IDisposable
{
    protected EngineFixture()
    {
        ProcessState.Reset();
        Log.Sink = (level, text) => Logged.Add($"{level}: {text}");
        Backend = new HeadlessBackend();
        Clock = new ManualClock();
        Host = new Host(Backend, Clock, seed: 1);
        Root = Host.Root;
    }

    protected HeadlessBackend Backend { get; }
    protected ManualClock Clock { get; }
    protected Host Host { get; }
    protected Node Root { get; }
    protected List<string> Logged { get; } = [];

    /// <summary>Runs frames of a sixtieth of a second until so much time has passed.</summary>
    protected void Run(double seconds)
    {
        for (var left = seconds; left > 1e-6; left -= 1 / 60.0) Frame(Math.Min(left, 1 / 60.0));
    }

    protected void Frame(double seconds = 1 / 60.0)
    {
        Clock.Advance(seconds);
        Host.RunFrame();
    }

    /// <summary>Presses and lets go at a place on the canvas.</summary>
    protected void Click(Vector2 place)
    {
        Backend.Pointer = Host.Canvas.ToPixels(place);
        Backend.IsPressed = true;
        Frame();
        Backend.IsPressed = false;
        Frame();
    }

    /// <summary>
    /// Bytes that a run allocates. A garbage collection meanwhile adds what is left of the thread's buffer, so the least
    /// of three runs counts.
    /// </summary>
    public static long Allocated(Action run)
    {
        var least = long.MaxValue;
        for (var i = 0; i < 3; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            run();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    public virtual void Dispose()
    {
        Host.Dispose();
        ProcessState.Reset();
        GC.SuppressFinalize(this);
        FailOnLoggedErrorAttribute.Verify();
    }
}
