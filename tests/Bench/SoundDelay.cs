using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Backends.Native;
using Tarnmere.Engine.Sound;

namespace Tarnmere.Bench;

/// <summary>How long after a press its sound is heard, in a window at the game's usual pace.</summary>
sealed class SoundDelay() : Figure("from the press of a button to its sound", 0.1, "s")
{
    const string Click = "Assets/AddressableAsset/Audio/CommonAudio/Click.mp3";

    protected override IEnumerable<double> Measure()
    {
        using var microphone = new Microphone();
        using var host = new Host(new NativeBackend(new WindowOptions("Tarnmere is measured", (600, 1000))), new SystemClock(), seed: 1);
        host.Assets.Open(ContentFolder.OpenInstalled());
        var click = host.Assets.Load<IClip>(Click)!;
        for (var i = 0; i < 60; i++) host.RunFrame();
        for (var i = 0; i < 15; i++)
        {
            // The press is noticed when the next frame begins.
            var isPressed = true;
            yield return microphone.SecondsUntilSound(() =>
            {
                host.RunFrame();
                if (isPressed) click.Play(1, loop: false);
                isPressed = false;
            });
            for (var frame = 0; frame < 60; frame++) host.RunFrame();
        }
    }
}
