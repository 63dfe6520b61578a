using Tarnmere.Engine.Assets;
using Tarnmere.Game.Board;

namespace Tarnmere.Bench;

/// <summary>What the merge scene costs with an item on every cell, against the same pictures drawn as they stand.</summary>
sealed class FullBoard() : Figure("frame of the merge scene with 63 items, against a bare loop", 1.15, "times")
{
    /// <summary>Until all customers have come in, in long frames.</summary>
    const int SettlingFrames = 300;

    protected override IEnumerable<double> Measure()
    {
        var backend = new RecordingBackend(FullScreen.NewWindow());
        var clock = new ManualClock();
        using var host = new Host(backend, clock, seed: 1);
        Open(host);
        foreach (var times in new BareLoop(backend, () => Play(host, clock, 1)).Compare()) yield return times;
    }

    public static void Open(Host host)
    {
        var content = ContentFolder.Find();
        foreach (var folder in new[] { ContentFolder.Renewable, ContentFolder.Installed }) host.Assets.Open(ContentFolder.Open(Path.Combine(content, folder)));
        var scene = host.Scenes.Load("Assets/Scenes/MergeScene");
        while (!scene.HasEnded) host.RunFrame();
        MergeShell.Inst!.ShowFull();
        while (!MergeShell.Inst.mMergeInited) host.RunFrame();
        Play(host, (ManualClock)host.Clock, SettlingFrames, frameSeconds: 0.3);
    }
}
