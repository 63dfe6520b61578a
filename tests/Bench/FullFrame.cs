namespace Tarnmere.Bench;

/// <summary>What the engine adds to the plain drawing of a full screen.</summary>
sealed class FullFrame() : Figure("frame of 300 pictures, against a bare loop that draws as many", 1.3, "times")
{
    const int Rounds = 9, WarmUp = 20, Frames = 30;

    protected override IEnumerable<double> Measure()
    {
        for (var round = 0; round < Rounds; round++)
        {
            var host = FullScreen.OpenWindow();
            var frame = SecondsOf(() => host.RunFrame());
            host.Dispose();
            yield return frame / FullScreen.MeasureBareFrame(SecondsOf);
        }
    }

    static double SecondsOf(Action frame)
    {
        for (var i = 0; i < WarmUp; i++) frame();
        return Time(() =>
        {
            for (var i = 0; i < Frames; i++) frame();
        });
    }
}
