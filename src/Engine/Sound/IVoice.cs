namespace Tarnmere.Engine.Sound;

/// <summary>One playback of a clip.</summary>
public interface IVoice
{
    /// <summary>True until it has ended or was stopped; a paused voice is not playing.</summary>
    bool IsPlaying { get; }

    /// <summary>From 0 to 1.</summary>
    float Volume { get; set; }

    /// <summary>Switched off while it plays: this pass is the last.</summary>
    bool IsLooping { get; set; }

    /// <summary>Seconds since the beginning of the current pass.</summary>
    float Time { get; }

    void Pause();
    void Resume();
    void Stop();
}
