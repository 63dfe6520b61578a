using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Backends.Raylib;
using Tarnmere.Game.Home;

namespace Tarnmere.Bench;

/// <summary>What it costs that everything in the aquarium lives, against the same pictures drawn as they stand.</summary>
sealed class FullAquarium() : Figure("frame of the aquarium with 15 fish and 20 decorations, against a bare loop", 1.5, "times")
{
    /// <summary>Until all fish have come in, in long frames.</summary>
    const int SettlingFrames = 150;

    protected override IEnumerable<double> Measure()
    {
        var backend = new RecordingBackend(new RaylibBackend(new WindowOptions("Tarnmere is measured", (600, 1000), IsSilent: true, IsPaced: false)));
        var clock = new ManualClock();
        using var host = new Host(backend, clock, seed: 1);
        OpenHome(host);
        for (var i = 0; i < SettlingFrames; i++)
        {
            clock.Advance(0.2);
            host.RunFrame();
        }
        foreach (var times in new BareLoop(backend, Frame).Compare()) yield return times;

        void Frame()
        {
            clock.Advance(1 / 60.0);
            host.RunFrame();
        }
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
