namespace Tarnmere.Engine.Sound;

/// <summary>The sound device. Without one everything works and nothing is heard.</summary>
public interface ISoundOutput
{
    /// <summary>False when there is no device, or headless.</summary>
    bool IsAudible { get; }

    /// <summary>Prepares an OGG file. Long music is read piece by piece while it plays.</summary>
    IClip Load(string name, ReadOnlyMemory<byte> ogg, bool isMusic);

    /// <summary>Once per frame: music is fed here.</summary>
    void Update();
}

/// <summary>A loaded sound. Dispose it after everything that plays it has stopped.</summary>
public interface IClip : IDisposable
{
    string Name { get; }

    /// <summary>Length in seconds; known headless too.</summary>
    float Length { get; }

    /// <summary>Starts the clip once more; other runs of it go on.</summary>
    IVoice Play(float volume, bool loop);
}

/// <summary>One run of a clip.</summary>
public interface IVoice
{
    bool IsPlaying { get; }
    float Volume { get; set; }

    /// <summary>Switched off while it plays: this pass is the last.</summary>
    bool IsLooping { get; set; }

    void Pause();
    void Resume();
    void Stop();
}
