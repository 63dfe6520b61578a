namespace Tarnmere.Engine.Sound;

/// <summary>One playback of a clip.</summary>
public interface IVoice
{
    /// <summary>True until it has ended or was stopped, also while it is paused.</summary>
    bool IsPlaying { get; }

    bool IsPaused { get; set; }

    /// <summary>From 0 to 1.</summary>
    float Volume { get; set; }

    /// <summary>Makes the current pass of a looping voice the last one.</summary>
    void EndLoop();

    void Stop();
}
