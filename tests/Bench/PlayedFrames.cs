using Tarnmere.Engine.Storage;
using Tarnmere.Playtest;

namespace Tarnmere.Bench;

/// <summary>Takes the time of every frame while the bot plays for ten minutes in a real window.</summary>
sealed class PlayedFrames(bool isLate)
    : Figure($"slowest frame in a thousand of ten played minutes, {(isLate ? "late game" : "new player")}, against the median", 2.5, "times")
{
    const double PlayedSeconds = 600;

    /// <summary>Frames before and after a scene's arrival that count as the scene change.</summary>
    const int SceneChangeFrames = 45;

    readonly SystemClock _clock = new();
    readonly List<double> _seconds = [];
    readonly HashSet<int> _inSceneChange = [];
    Node? _scene;

    protected override IEnumerable<double> Measure()
    {
        var journal = new StringWriter();
        var playthrough = new Playthrough(new Options(), isLate ? LateSave.Disk() : new MemoryDisk(), journal)
        {
            MostSeconds = PlayedSeconds,
            WrapBackend = static input => new WatchedBackend(input),
            Started = session => session.RunHostFrame = RunTimedFrame,
        };
        if (playthrough.Play().HasFailed) throw new InvalidOperationException($"The bot failed.\n{journal}");

        var sorted = _seconds.Where((_, frame) => !_inSceneChange.Contains(frame)).Order().ToArray();
        var (median, slowest) = (sorted[sorted.Length / 2], sorted[(int)(sorted.Length * 0.999)]);
        Console.Error.WriteLine($"  {sorted.Length} frames: median {median * 1000:0.0} ms, slowest in a thousand {slowest * 1000:0.0} ms");
        yield return slowest / median;
    }

    bool RunTimedFrame(Host host)
    {
        var start = _clock.Seconds;
        var goesOn = host.RunFrame();
        _seconds.Add(_clock.Seconds - start);
        if (_scene != host.Scenes.Current) _inSceneChange.UnionWith(Enumerable.Range(_seconds.Count - SceneChangeFrames, 2 * SceneChangeFrames));
        _scene = host.Scenes.Current;
        return goesOn;
    }
}
