namespace Tarnmere.Engine.Sound;

/// <summary>The sound device. Without one all calls work silently.</summary>
public interface ISoundOutput
{
    /// <summary>False when there is no device, or headless: playback is then only simulated.</summary>
    bool IsAudible { get; }

    /// <summary>Prepares a file. Looping music is streamed.</summary>
    IClip Load(SoundFile file, bool isMusic);

    /// <summary>Once per frame, with the real seconds since the last one.</summary>
    void Update(float seconds);
}
