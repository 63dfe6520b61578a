using Tarnmere.Game.App;
using Tarnmere.Game.Home.Glass;
using Tarnmere.Game.UI;
using Tarnmere.Playtest;

namespace Tarnmere.Bench;

/// <summary>The late game in a real window of this process, on a clock that only its frames move. It notes the time of each frame.</summary>
sealed class LateGameWindow : IDisposable
{
    /// <summary>Long enough for every opening motion.</summary>
    const int OpeningFrames = 30;

    const int CalmFrames = 5, MostClosings = 100, MostFrames = 3000;

    readonly SystemClock _stopwatch = new();
    readonly Session _session;

    // With room to spare, since allocations are measured too.
    readonly List<double> _seconds = new(10_000);

    readonly Dictionary<WindowType, Range> _openings = [];

    /// <summary>The first frame since windows have been on their way.</summary>
    int _requestFrame;

    /// <summary>Starts the game and runs it until the logo has gone.</summary>
    public LateGameWindow()
    {
        var clock = new ManualClock(new SystemClock().Now);
        _session = new Session(LateSave.Disk(), clock, seed: 1, LogErrors, static input => new WatchedBackend(input)) { FrameSeconds = 1 / 60.0 };
        RunUntil(static () => Shell.IsThere && Shell.inst.LoadHomeOver, "Home does not load.");
        UI.WindowOpened.Listen(type => _openings.TryAdd(type, _requestFrame..(_seconds.Count + OpeningFrames)));
        RunUntil(static () => !UI.IsWndOpen(WindowType.LogoWnd), "The logo stays.");
    }

    public static WindowType[] Types { get; } = [.. Enum.GetValues<WindowType>().Where(static type => WindowTypes.AddressOf(type) != "")];

    /// <summary>The frames of each window's first opening, from the request to the end of the motion.</summary>
    public IReadOnlyDictionary<WindowType, Range> Openings => _openings;

    static UIManager UI => UIManager.Inst;

    public List<double> SecondsOf(Range frames) => _seconds[frames];

    /// <summary>Closes all windows but home once they have opened, and unloads what they have loaded, so that the next one finds none of it.</summary>
    public void ClearScreen()
    {
        for (int calm = 0, turn = 0; calm < CalmFrames; calm++, turn++)
        {
            if (turn == MostClosings) throw new InvalidOperationException($"{UI.CurWnd?.Type} keeps coming back.");
            RunUntil(() => !UI.IsLoadingWnd && _openings.Values.All(frames => frames.End.Value <= _seconds.Count), "A window does not load.");
            // Hidden and not wiped: while it is there, home does not raise its pop-ups again and again.
            WipeGlasses.Loaded?.Node.Active = false;
            foreach (var type in Types.Where(static type => type != WindowType.HomeWnd && UI.IsWndOpen(type)))
            {
                UI.CloseWndWithOutAnim(type);
                calm = 0;
            }
            Run(1);
        }
        _session.Host.Assets.UnloadIdle();
    }

    public void GoToBoard()
    {
        ClearScreen();
        WipeGlasses.Loaded?.Node.Destroy();
        Shell.inst.GoToMerge();
        RunUntil(static () => Shell.inst.CurScene == SceneType.Merge && !UI.IsLoadingShown, "The board does not load.");
        ClearScreen();
    }

    public void RunUntil(Func<bool> condition, string failure)
    {
        for (var frame = 0; !condition(); frame++)
        {
            if (frame == MostFrames) throw new InvalidOperationException(failure);
            Run(1);
        }
    }

    public void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            if (!UI.IsLoadingWnd) _requestFrame = _seconds.Count;
            var start = _stopwatch.Seconds;
            _session.RunFrame();
            _seconds.Add(_stopwatch.Seconds - start);
        }
    }

    public void Dispose() => _session.Dispose();

    static void LogErrors(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Console.Error.WriteLine(text);
    }
}
