using System.Diagnostics;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Backends.Native;
using Tarnmere.Engine.Sound;

namespace Tarnmere.Bench;

/// <summary>How often music breaks off while other programs keep all cores busy.</summary>
sealed class MusicHoles() : Figure("holes in a minute of music with all cores busy", 0, "")
{
    const string Music = "Assets/AddressableAsset/Audio/BackGroundMerge/Music_Merge.mp3";

    protected override IEnumerable<double> Measure()
    {
        using var microphone = new Microphone();
        using var host = new Host(new NativeBackend(new WindowOptions("Tarnmere is measured", (600, 1000))), new SystemClock(), seed: 1);
        host.Assets.Open(ContentFolder.OpenInstalled());
        FullScreen.Fill(host);
        host.Assets.Load<IClip>(Music)!.Play(1, loop: true);
        Run(2);
        var others = Enumerable.Range(0, 3 * Environment.ProcessorCount).Select(static _ => Process.Start("sh", ["-c", "while :; do :; done"])).ToArray();
        try
        {
            Run(2);
            for (var minute = 0; minute < 3; minute++)
            {
                microphone.TakeHoles();
                Run(60);
                yield return microphone.TakeHoles();
            }
        }
        finally
        {
            foreach (var other in others) other.Kill();
        }

        void Run(double seconds)
        {
            for (var end = host.RealSeconds + seconds; host.RealSeconds < end;) host.RunFrame();
        }
    }
}
