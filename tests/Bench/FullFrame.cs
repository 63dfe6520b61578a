namespace Tarnmere.Bench;

/// <summary>What the engine adds to the plain drawing of a full screen.</summary>
sealed class FullFrame() : Figure("frame of 300 pictures, against a bare loop that draws as many", 1.3, "times")
{
    protected override IEnumerable<double> Measure()
    {
        var backend = new RecordingBackend(FullScreen.NewWindow());
        using var host = FullScreen.Fill(new Host(backend, new SystemClock(), seed: 1));
        foreach (var times in new BareLoop(backend, () => host.RunFrame()).Compare()) yield return times;
    }
}
