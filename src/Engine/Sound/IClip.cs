namespace Tarnmere.Engine.Sound;

/// <summary>A loaded sound. Disposing of it stops its voices.</summary>
public interface IClip : IDisposable
{
    string Name { get; }

    /// <summary>Starts a new voice; the clip's other voices continue.</summary>
    IVoice Play(float volume, bool loop);
}
