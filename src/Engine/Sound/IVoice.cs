namespace Tarnmere.Engine.Sound;

/// <summary>One playback of a clip.</summary>
public interface IVoice
{
    /// <summary>True until it has ended or was stopped.</summary>
    bool IsPlaying { get; }

    /// <summary>From 0 to 1.</summary>
    float Volume { get; set; }

    void Stop();
}
