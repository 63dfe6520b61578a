using Tarnmere.Engine.Sound;

namespace Tarnmere.Engine.Backends.Headless;

/// <summary>Plays nothing and says that every clip is over at once.</summary>
internal sealed class SilentOutput : ISoundOutput
{
    public bool IsAudible => false;
    public IClip Load(string name, ReadOnlyMemory<byte> ogg, bool isMusic) => new Clip(name);
    public void Update() { }

    sealed class Clip(string name) : IClip, IVoice
    {
        public string Name { get; } = name;
        public float Length => 0;
        public bool IsPlaying => false;
        public float Volume { get; set; }
        public bool IsLooping { get; set; }
        public IVoice Play(float volume, bool loop) => this;
        public void Pause() { }
        public void Resume() { }
        public void Stop() { }
        public void Dispose() { }
    }
}
