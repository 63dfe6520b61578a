using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Interface;
using Tarnmere.Game.Activities.Miner;

namespace Tarnmere.Bench;

/// <summary>What the mine costs while twenty diggers hammer on the last level, against the same pictures drawn as they stand.</summary>
sealed class BusyMine() : Figure("frame of the mine with 20 falling diggers, against a bare loop", 1.2, "times")
{
    /// <summary>Until all diggers have reached the blocks.</summary>
    const int FallingFrames = 120;

    /// <summary>Short frames, so that the whole measurement falls into the busiest two seconds.</summary>
    const double FrameSeconds = 0.004;

    protected override IEnumerable<double> Measure()
    {
        var backend = new RecordingBackend(FullScreen.NewWindow());
        var clock = new ManualClock();
        using var host = new Host(backend, clock, seed: 1);
        var content = ContentFolder.Find();
        foreach (var folder in new[] { ContentFolder.Renewable, ContentFolder.Installed }) host.Assets.Open(ContentFolder.Open(Path.Combine(content, folder)));
        MinerGameWnd.ShowSample(new Node("sample", host.Root).Add<Group>(), level: 25, diggerLevel: 12, diggers: 20, static mine => mine.DropSample());
        while (MinerGameWnd.Current is not { bIsGameRunning: true }) Play(host, clock, 1);
        Play(host, clock, FallingFrames);
        foreach (var times in new BareLoop(backend, () => Play(host, clock, 1, FrameSeconds)).Compare()) yield return times;
    }
}
