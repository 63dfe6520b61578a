using Tarnmere.Engine.Sound;

namespace Tarnmere.Engine.Backends.Headless;

/// <summary>Plays nothing but simulates playback, so that tests can query voices and sounds take their real length.</summary>
internal sealed class SilentOutput : ISoundOutput
{
    readonly List<Voice> _playing = [];

    public bool IsAudible => false;

    public IClip Load(SoundFile file, bool isMusic) => new Clip(this, file);

    public void Update(float seconds)
    {
        for (var i = _playing.Count - 1; i >= 0; i--)
        {
            _playing[i].Advance(seconds);
            if (_playing[i].HasEnded) _playing.RemoveAt(i);
        }
    }

    sealed class Clip(SilentOutput output, SoundFile file) : IClip
    {
        public string Name => file.Name;
        public float Length => file.Length;

        public IVoice Play(float volume, bool loop)
        {
            var voice = new Voice(this) { Volume = volume, IsLooping = loop };
            output._playing.Add(voice);
            return voice;
        }

        public void Dispose()
        {
            foreach (var voice in output._playing)
                if (voice.Clip == this) voice.Stop();
        }
    }

    sealed class Voice(Clip clip) : IVoice
    {
        bool _isPaused;

        public Clip Clip => clip;
        public bool HasEnded { get; private set; }
        public bool IsPlaying => !HasEnded && !_isPaused;
        public float Volume { get; set; }
        public bool IsLooping { get; set; }
        public float Time { get; private set; }

        public void Advance(float seconds)
        {
            if (!IsPlaying) return;
            Time += seconds;
            if (Time < clip.Length) return;
            if (IsLooping) Time %= clip.Length;
            else Stop();
        }

        public void Pause() => _isPaused = true;
        public void Resume() => _isPaused = false;

        public void Stop()
        {
            HasEnded = true;
            Time = 0;
        }
    }
}
