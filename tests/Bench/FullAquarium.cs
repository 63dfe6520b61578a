using Raylib_cs;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Backends.Raylib;
using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Home;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Bench;

/// <summary>What it costs that everything in the aquarium lives, against the same pictures drawn as they stand.</summary>
sealed class FullAquarium() : Figure("frame of the aquarium with 15 fish and 20 decorations, against a bare loop", 1.5, "times")
{
    const int Rounds = 15, Frames = 30;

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
        var pictures = backend.Record(Frame).ConvertAll(static d => (
            Texture: new Texture2D { Id = d.Texture.Handle, Width = d.Texture.Width, Height = d.Texture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 },
            From: ToRectangle(d.Part), To: ToRectangle(d.Place)));

        for (var round = 0; round < Rounds; round++)
        {
            var alive = SecondsOf(Frame);
            yield return alive / SecondsOf(BareFrame);
        }

        void Frame()
        {
            clock.Advance(1 / 60.0);
            host.RunFrame();
        }

        void BareFrame()
        {
            Rl.BeginDrawing();
            Rl.ClearBackground(Raylib_cs.Color.Black);
            foreach (var (texture, from, to) in pictures) Rl.DrawTexturePro(texture, from, to, Vector2.Zero, 0, Raylib_cs.Color.White);
            Rl.EndDrawing();
        }
    }

    static void OpenHome(Host host)
    {
        var content = ContentFolder.Find();
        foreach (var folder in new[] { ContentFolder.Renewable, ContentFolder.Installed }) host.Assets.Open(ContentFolder.Open(Path.Combine(content, folder)));
        Vocabulary.Current.Add(typeof(GameBgLayer).Assembly);
        GameBgLayer.ShowFull();
        var scene = host.Scenes.Load("Assets/Scenes/ZRHomeScene");
        while (!scene.HasEnded) host.RunFrame();
    }

    static Rectangle ToRectangle(Vector4 bounds) => new(bounds.X, bounds.Y, bounds.Z - bounds.X, bounds.W - bounds.Y);

    static double SecondsOf(Action frame)
    {
        // The first frames after a change still pay for it.
        for (var i = 0; i < 5; i++) frame();
        return Time(() =>
        {
            for (var i = 0; i < Frames; i++) frame();
        });
    }
}
