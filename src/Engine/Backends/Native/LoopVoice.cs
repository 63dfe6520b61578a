using Tarnmere.Engine.Sound;
using static SDL.SDL3;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>Plays a long sound over and over. Its file is opened and unpacked beside the frames.</summary>
internal sealed unsafe class LoopVoice : DeviceVoice
{
    /// <summary>Seconds that are unpacked ahead, so that the device never waits for the feeder.</summary>
    const float Ahead = 0.6f;

    readonly Task<VorbisLoop> _samples;
    readonly int _bytesAhead;
    volatile bool _isBroken;

    public LoopVoice(DeviceClip clip, SoundFile file, float volume) : base(clip, volume)
    {
        _samples = Task.Run(() => new VorbisLoop(file.ReadBytes()));
        _bytesAhead = (int)(file.SamplesPerSecond * Ahead) * file.Channels * sizeof(short);
        Begin(file.Channels, file.SamplesPerSecond);
        clip.Output.Connect(Stream);
    }

    /// <summary>Adds one piece at most, since frames that start or end a sound wait for the feeder.</summary>
    public override void Feed()
    {
        if (_isBroken || !_samples.IsCompleted || SDL_GetAudioStreamQueued(Stream) >= _bytesAhead) return;
        try { Put(_samples.GetAwaiter().GetResult().Next()); }
        catch (Exception failure)
        {
            // In the feeder's thread nobody else would catch it.
            Log.Failure(Clip.Name, failure);
            _isBroken = true;
        }
    }

    protected override bool IsHeard() => !_isBroken;
}
