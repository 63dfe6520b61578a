using Tarnmere.Engine.Sound;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>One run of a clip on the sound device.</summary>
internal abstract class RaylibVoice(RaylibClip clip) : IVoice
{
    /// <summary>Makes up for what the library takes from a sound in the middle, where everything here stands.</summary>
    protected const float Gain = 1 / 0.6875f;

    public RaylibClip Clip => clip;

    /// <summary>It has finished; the output releases its device resources.</summary>
    public bool HasEnded { get; private set; }

    public bool IsPaused { get; private set; }
    public bool IsPlaying => !HasEnded && !IsPaused;
    public float Time { get; private set; }
    public abstract float Volume { get; set; }
    public abstract bool IsLooping { get; set; }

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
        OnPause();
    }

    public void Resume()
    {
        if (!IsPaused || HasEnded) return;
        IsPaused = false;
        OnResume();
    }

    public void Stop()
    {
        if (HasEnded) return;
        HasEnded = true;
        Time = 0;
        OnStop();
    }

    /// <summary>Refills the stream's buffer. Called by the feeder thread, never concurrently with <see cref="Release"/>.</summary>
    public virtual void Feed() { }

    /// <summary>Releases the device resources of this playback.</summary>
    public abstract void Release();

    /// <summary>Whether it still plays, or will as soon as it can.</summary>
    protected abstract bool IsHeard();

    protected abstract void OnPause();
    protected abstract void OnResume();
    protected abstract void OnStop();
}
