namespace Tarnmere.Engine.Sound;

/// <summary>The sound device. Without one all calls work silently.</summary>
public interface ISoundOutput
{
    /// <summary>Prepares a file. Looping music is streamed.</summary>
    IClip Load(SoundFile file, bool isMusic);

    /// <summary>Once per frame, with the real seconds since the last one.</summary>
    void Update(float seconds);
}
