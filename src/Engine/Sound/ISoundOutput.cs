namespace Tarnmere.Engine.Sound;

/// <summary>The sound device. Without one everything works and nothing is heard.</summary>
public interface ISoundOutput
{
    /// <summary>False when there is no device, or headless: playing is then only counted in seconds.</summary>
    bool IsAudible { get; }

    /// <summary>Prepares a file. Music that loops is read piece by piece while it plays.</summary>
    IClip Load(SoundFile file, bool isMusic);

    /// <summary>Once per frame, with the real seconds since the last one.</summary>
    void Update(float seconds);
}
