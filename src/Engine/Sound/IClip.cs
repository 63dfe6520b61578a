namespace Tarnmere.Engine.Sound;

/// <summary>A loaded sound. When it is disposed of, its runs stop.</summary>
public interface IClip : IDisposable
{
    string Name { get; }

    /// <summary>Length in seconds; known headless too.</summary>
    float Length { get; }

    /// <summary>Starts the clip once more; other runs of it go on.</summary>
    IVoice Play(float volume, bool loop);
}
