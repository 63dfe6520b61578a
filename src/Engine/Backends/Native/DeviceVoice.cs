using SDL;
using Tarnmere.Engine.Sound;
using static SDL.SDL3;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>One run of a clip on the sound device.</summary>
internal abstract unsafe class DeviceVoice(DeviceClip clip, float volume) : IVoice
{
    public DeviceClip Clip => clip;

    /// <summary>It has finished; the output releases its device resources.</summary>
    public bool HasEnded { get; private set; }

    public bool IsPaused { get; private set; }
    public bool IsPlaying => !HasEnded && !IsPaused;
    public float Time { get; private set; }

    public float Volume
    {
        get;
        set
        {
            field = value;
            if (Stream != null) SDL_SetAudioStreamGain(Stream, value);
        }
    } = volume;

    public abstract bool IsLooping { get; set; }

    /// <summary>Null until the first samples are there.</summary>
    protected SDL_AudioStream* Stream { get; private set; }

    /// <summary>Once per frame.</summary>
    public void Advance(float seconds)
    {
        if (!IsPlaying) return;
        if (!IsHeard())
        {
            Stop();
            return;
        }
        Time += seconds;
        if (Time > clip.Length) Time = IsLooping ? Time % clip.Length : clip.Length;
    }

    public void Pause()
    {
        if (!IsPlaying) return;
        IsPaused = true;
        if (Stream != null) SDL_UnbindAudioStream(Stream);
    }

    public void Resume()
    {
        if (!IsPaused || HasEnded) return;
        IsPaused = false;
        if (Stream != null) clip.Output.Connect(Stream);
    }

    public void Stop()
    {
        if (HasEnded) return;
        HasEnded = true;
        Time = 0;
        if (Stream != null) SDL_UnbindAudioStream(Stream);
    }

    /// <summary>Refills the stream. Called by the feeder thread, never concurrently with <see cref="Release"/>.</summary>
    public virtual void Feed() { }

    /// <summary>Releases the device resources of this playback.</summary>
    public virtual void Release()
    {
        if (Stream != null) SDL_DestroyAudioStream(Stream);
        Stream = null;
    }

    protected void Begin(int channels, int samplesPerSecond)
    {
        Stream = SoundDevice.MakeStream(channels, samplesPerSecond);
        SDL_SetAudioStreamGain(Stream, Volume);
    }

    protected void Put(ReadOnlySpan<short> samples)
    {
        fixed (short* first = samples) SDL_PutAudioStreamData(Stream, (nint)first, samples.Length * sizeof(short));
    }

    /// <summary>Whether it still plays, or will as soon as it can.</summary>
    protected abstract bool IsHeard();
}
