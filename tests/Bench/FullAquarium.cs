using Tarnmere.Engine.Assets;
using Tarnmere.Game.Home;

namespace Tarnmere.Bench;

/// <summary>What it costs that everything in the aquarium lives, against the same pictures drawn as they stand.</summary>
sealed class FullAquarium() : Figure("frame of the aquarium with 15 fish and 20 decorations, against a bare loop", 1.2, "times")
{
    /// <summary>Until all fish have come in, in long frames.</summary>
    const int SettlingFrames = 150;

    protected override IEnumerable<double> Measure()
    {
        var backend = new RecordingBackend(FullScreen.NewWindow());
        var clock = new ManualClock();
        using var host = new Host(backend, clock, seed: 1);
        OpenHome(host);
        Play(host, clock, SettlingFrames, frameSeconds: 0.2);
        foreach (var times in new BareLoop(backend, () => Play(host, clock, 1)).Compare()) yield return times;
    }

    public static void OpenHome(Host host)
    {
        var content = ContentFolder.Find();
        foreach (var folder in new[] { ContentFolder.Renewable, ContentFolder.Installed }) host.Assets.Open(ContentFolder.Open(Path.Combine(content, folder)));
        GameBgLayer.ShowFull();
        var scene = host.Scenes.Load("Assets/Scenes/ZRHomeScene");
        while (!scene.HasEnded) host.RunFrame();
    }
}
