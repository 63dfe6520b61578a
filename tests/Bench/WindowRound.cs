using System.Globalization;
using Tarnmere.Game.App;
using Tarnmere.Game.Home.Glass;
using Tarnmere.Game.UI;
using Tarnmere.Playtest;

namespace Tarnmere.Bench;

/// <summary>
/// Starts a late game in a real window and opens every window once, at home. For each it takes the slowest frame from the request
/// to the end of the opening motion, so that work which is only put off by a frame still counts.
/// </summary>
sealed class WindowRound : IDisposable
{
    /// <summary>Long enough for every opening motion.</summary>
    const int OpeningFrames = 30;

    const int CalmFrames = 5, MostClosings = 100, BoardFrames = 300, MostFrames = 3000;

    static readonly WindowType[] Types = [.. Enum.GetValues<WindowType>().Where(static type => WindowTypes.AddressOf(type) != "")];

    readonly SystemClock _stopwatch = new();
    readonly Session _session;
    readonly List<double> _seconds = [];

    /// <summary>The frames of each window's first opening.</summary>
    readonly Dictionary<WindowType, Range> _openings = [];

    /// <summary>The last frame in which no window was on its way.</summary>
    int _beforeRequest;

    WindowRound()
    {
        var clock = new ManualClock(new SystemClock().Now);
        _session = new Session(LateSave.Disk(), clock, seed: 1, LogErrors, static input => new WatchedBackend(input)) { FrameSeconds = 1 / 60.0 };
        // The logo is the start itself, which has a figure of its own: there is no running game yet that could stutter.
        RunUntil(static () => Shell.IsThere && Shell.inst.LoadHomeOver, "Home does not load.");
        UI.WindowOpened.Listen(type => _openings.TryAdd(type, (_beforeRequest + 1)..(_seconds.Count + OpeningFrames)));
        RunUntil(static () => !UI.IsWndOpen(WindowType.LogoWnd), "The logo stays.");
    }

    static UIManager UI => UIManager.Inst;

    /// <summary>Prints a line for each window: its type, and its slowest frame against the median frame on the board, where most play is.</summary>
    public static void Print()
    {
        Dictionary<WindowType, double> slowest;
        using (var round = new WindowRound()) slowest = round.OpenAll();
        using var another = new WindowRound();
        var median = another.MedianOnBoard();
        foreach (var (type, seconds) in slowest) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{type} {seconds / median}"));
    }

    public void Dispose() => _session.Dispose();

    static void LogErrors(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Console.Error.WriteLine(text);
    }

    Dictionary<WindowType, double> OpenAll()
    {
        ClearScreen();
        foreach (var type in Types.Where(type => type != WindowType.LogoWnd && !_openings.ContainsKey(type)))
        {
            WindowSamples.Open(type);
            RunUntil(() => _openings.ContainsKey(type), $"{type} does not open.");
            ClearScreen();
        }
        return _openings.ToDictionary(static opening => opening.Key, opening => _seconds[opening.Value].Max());
    }

    double MedianOnBoard()
    {
        ClearScreen();
        Shell.inst.GoToMerge();
        RunUntil(static () => Shell.inst.CurScene == SceneType.Merge && !UI.IsLoadingShown, "The board does not load.");
        ClearScreen();
        for (var i = 0; i < BoardFrames; i++) RunFrame();
        return _seconds.TakeLast(BoardFrames).Order().ElementAt(BoardFrames / 2);
    }

    /// <summary>Closes all windows but home once they have opened, and unloads what they have loaded, so that the next one finds none of it.</summary>
    void ClearScreen()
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
            RunFrame();
        }
        _session.Host.Assets.UnloadIdle();
    }

    void RunUntil(Func<bool> condition, string failure)
    {
        for (var frame = 0; !condition(); frame++)
        {
            if (frame == MostFrames) throw new InvalidOperationException(failure);
            RunFrame();
        }
    }

    void RunFrame()
    {
        if (!UI.IsLoadingWnd) _beforeRequest = _seconds.Count - 1;
        var start = _stopwatch.Seconds;
        _session.RunFrame();
        _seconds.Add(_stopwatch.Seconds - start);
    }
}
