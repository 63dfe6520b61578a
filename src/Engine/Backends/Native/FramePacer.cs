namespace Tarnmere.Engine.Backends.Native;

/// <summary>Holds the game at 60 frames a second, asleep in between, whatever the screen and its driver do.</summary>
internal sealed class FramePacer(IClock clock)
{
    const double Frame = 1 / 60.0;

    /// <summary>A minimised window draws nothing and is silent; the rules go on.</summary>
    const double HiddenFrame = 1 / 10.0;

    /// <summary>With vertical sync the swap has already waited, perhaps a little less than our frame. Sleeping again would miss the next refresh.</summary>
    const double Slack = 0.0015;

    double _begin;

    public void WaitForFrame(bool isVisible)
    {
        var frame = isVisible ? Frame : HiddenFrame;
        var now = clock.Seconds;
        if (now - _begin >= frame - Slack)
        {
            _begin = now;
            return;
        }
        // Counted from when the last frame should have begun, so that oversleeping evens out.
        _begin += frame;
        SDL.SDL3.SDL_DelayNS((ulong)((_begin - now) * 1e9));
    }
}
