using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>Holds the game at 60 frames a second, asleep in between, whatever the screen and its driver do.</summary>
internal sealed class FramePacer(IClock clock, WindowInput input)
{
    const double Frame = 1 / 60.0;

    /// <summary>Nobody sees a minimised window; the rules go on.</summary>
    const double HiddenFrame = 1 / 10.0;

    /// <summary>
    /// A screen of 60 pictures a second has made us wait for its next one by itself, perhaps a little less than our frame.
    /// Another nap would miss that picture.
    /// </summary>
    const double Slack = 0.0015;

    /// <summary>Pauses between two looks at the input.</summary>
    const double Nap = 0.004;

    double _begin;

    public void WaitForFrame()
    {
        var frame = Rl.IsWindowMinimized() ? HiddenFrame : Frame;
        if (clock.Seconds - _begin >= frame - Slack)
        {
            _begin = clock.Seconds;
            return;
        }
        // Counted from when the last frame should have begun, so that naps that last too long even out.
        _begin += frame;
        for (var left = _begin - clock.Seconds; left > 0; left = _begin - clock.Seconds)
        {
            Thread.Sleep(TimeSpan.FromSeconds(Math.Min(left, Nap)));
            input.Gather();
        }
    }
}
