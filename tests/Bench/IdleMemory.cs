namespace Tarnmere.Bench;

/// <summary>Garbage makes the game stutter sooner or later, so a frame makes none, even when everything moves.</summary>
/// <param name="fill">Puts something on a screen that is still empty.</param>
sealed class IdleMemory(string name, Action<Host> fill, double limit = 0) : Figure(name, limit, "bytes")
{
    const int Frames = 300;

    protected override IEnumerable<double> Measure()
    {
        var clock = new ManualClock();
        using var host = new Host(FullScreen.NewWindow(), clock, seed: 1);
        fill(host);
        foreach (var bytes in BytesOfOne(Frames, () => Play(host, clock, Frames))) yield return bytes;
    }
}
