using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Engine.Storage;
using Tarnmere.Game.App;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Tests.App;

/// <summary>The whole game from its start, with the content that players get.</summary>
sealed class Playing : IDisposable
{
    readonly ManualClock _clock = new();
    readonly IDisk _disk;

    /// <param name="now">The date and time at the start; by default a fixed one.</param>
    /// <param name="content">Further content, which replaces that of the game.</param>
    public Playing(IDisk disk, DateTimeOffset? now = null, ContentFolder? content = null)
    {
        if (now != null) _clock.SetNow(now.Value);
        ProcessState.Reset();
        Log.Sink = (level, text) => Logged.Add($"{level}: {text}");
        _disk = disk;
        Backend = new HeadlessBackend();
        Host = new Host(Backend, _clock, seed: 1) { Saves = new SaveFolder(disk) };
        Host.Assets.OpenShipped();
        if (content != null) Host.Assets.Open(content);
        Tarnmere.Game.App.Game.Begin(Host);
    }

    public HeadlessBackend Backend { get; }
    public Host Host { get; }
    public List<string> Logged { get; } = [];
    public IEnumerable<string> Errors => Logged.Where(static l => l.StartsWith("Error", StringComparison.Ordinal));

    /// <summary>Runs frames until the condition holds, and returns the game seconds that it took.</summary>
    public double Until(Func<bool> condition, double atMost = 10)
    {
        var begin = _clock.Seconds;
        while (!condition())
        {
            if (_clock.Seconds - begin >= atMost)
                Assert.Fail($"Timed out; on top is {(UIManager.IsBuilt ? UIManager.Inst.CurWnd : null)}. Logged: {string.Join("\n", Logged)}");
            Frame();
        }
        return _clock.Seconds - begin;
    }

    /// <summary>Plays until the save has been read, and drops what home would greet a new player with: the first talk, offers, the story.</summary>
    /// <param name="skipsTutorial">The player is also past the forced tutorial, and has hints switched off.</param>
    public void SkipGreetings(bool skipsTutorial = true)
    {
        Until(static () => Shell.inst.LoadHomeOver, atMost: 30);
        var player = PlayerDataManager.Inst;
        if (skipsTutorial)
        {
            player.SkipTutorial();
            player.SettingTipsOn = false;
        }
        player.NeedShowDialog.Clear();
        while (player.TryGetNeedShowGiftPackID(out var pack)) player.RemoveNeedShowGiftPack(pack);
        player.SetOnceGuideFlag(OnceGuideFlag.StoryGuide, true);
    }

    public void Run(double seconds)
    {
        for (var left = seconds; left > 0; left -= 1 / 60.0) Frame();
    }

    /// <summary>Lets time go by without frames.</summary>
    public void Pass(double seconds) => _clock.Advance(seconds);

    public void Click(Node node)
    {
        Backend.Pointer = Host.Canvas.ToPixels(node.ToWorld(node.Rect.Center));
        Backend.IsPressed = true;
        Frame();
        Backend.IsPressed = false;
        Frame();
    }

    /// <summary>The disk as it is at this moment, whatever the game still has in mind.</summary>
    public MemoryDisk Kill()
    {
        var left = new MemoryDisk();
        foreach (var name in _disk.Names)
            if (_disk.Read(name) is { } content) left.Write(name, content);
        Dispose();
        return left;
    }

    public static bool IsAtHome => Shell.inst.CurScene == SceneType.Home && !UIManager.Inst.IsWndOpen(WindowType.LogoWnd);

    void Frame()
    {
        _clock.Advance(1 / 60.0);
        Host.RunFrame();
    }

    public void Dispose() => Host.Dispose();
}
