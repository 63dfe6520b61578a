using Tarnmere.Engine.Sound;
using Tarnmere.Engine.Storage;
using Tarnmere.Game.UI;
using Tarnmere.Playtest;

namespace Tarnmere.Bench;

/// <summary>The time of every frame while the bot plays a new player's first ten minutes in a real window.</summary>
sealed class PlayedFrames
{
    /// <summary>The steady player needs a little over ten minutes for it.</summary>
    const int Level = 6;

    /// <summary>Frames before and after a scene's arrival that count as the scene change.</summary>
    const int SceneChangeFrames = 45;

    static readonly Lazy<PlayedFrames> Played = new(static () => new PlayedFrames());

    readonly SystemClock _clock = new();
    readonly List<double> _seconds = [];
    readonly HashSet<int> _inSceneChange = [];
    readonly Dictionary<WindowType, int> _firstOpenings = [];
    Node? _scene;
    UIManager? _ui;
    double _frameStart;

    PlayedFrames()
    {
        var playthrough = new Playthrough(new Options { Level = Level }, new MemoryDisk(), TextWriter.Null)
        {
            WrapBackend = input => new TimedBackend(input, FullScreen.NewWindow(), this),
        };
        if (playthrough.Play().HasFailed) throw new InvalidOperationException($"The bot did not reach level {Level}.");
    }

    /// <summary>The frame time that this share of the frames stays below.</summary>
    double Quantile(double share)
    {
        var sorted = _seconds.Where((_, frame) => !_inSceneChange.Contains(frame)).Order().ToArray();
        return sorted[(int)(share * sorted.Length)];
    }

    void EndFrame()
    {
        if (_scene != Host.Current.Scenes.Current) _inSceneChange.UnionWith(Enumerable.Range(_seconds.Count - SceneChangeFrames, 2 * SceneChangeFrames));
        _scene = Host.Current.Scenes.Current;
        _seconds.Add(_clock.Seconds - _frameStart);
        if (!UIManager.IsBuilt || _ui == UIManager.Inst) return;
        _ui = UIManager.Inst;
        _ui.Own(_ui.WindowOpened.Listen(type => _firstOpenings.TryAdd(type, _seconds.Count)));
    }

    public sealed class Slowest() : Figure("slowest frame in a thousand of ten played minutes, against the median", 2.5, "times")
    {
        protected override IEnumerable<double> Measure() => [Played.Value.Quantile(0.999) / Played.Value.Quantile(0.5)];
    }

    public sealed class FirstWindow() : Figure("worst first opening of a window in those minutes, against the median", 6, "times")
    {
        protected override IEnumerable<double> Measure()
        {
            var played = Played.Value;
            var openings = played._firstOpenings.Values.Where(frame => !played._inSceneChange.Contains(frame));
            return [openings.Max(frame => played._seconds[frame]) / played.Quantile(0.5)];
        }
    }

    /// <summary>Takes input from the bot and draws in the window.</summary>
    sealed class TimedBackend(IBackend input, IBackend window, PlayedFrames frames) : IBackend
    {
        readonly InputState _ignored = new();

        public IGraphics Graphics => window.Graphics;
        public ISoundOutput Sound => input.Sound;
        public int Width => window.Width;
        public int Height => window.Height;
        public string ClipboardText { set => input.ClipboardText = value; }

        public event Action<bool>? FocusChanged { add => input.FocusChanged += value; remove => input.FocusChanged -= value; }

        public bool Poll(InputState into)
        {
            frames._frameStart = frames._clock.Seconds;
            window.Poll(_ignored);
            return input.Poll(into);
        }

        public void BeginFrame() => window.BeginFrame();

        public void EndFrame()
        {
            window.EndFrame();
            frames.EndFrame();
        }

        public bool Open(Uri address) => input.Open(address);
        public void Dispose() => window.Dispose();
    }
}
