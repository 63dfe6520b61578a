using Tarnmere.Engine.Sound;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>The system's sound device.</summary>
internal sealed class RaylibSound : ISoundOutput, IDisposable
{
    /// <summary>Samples handed over at a time, 0.09 s. Two of them bridge the time in which nothing is fed.</summary>
    const int BufferSize = 4096;

    const int FeedingPause = 10;

    readonly List<RaylibVoice> _running = [];
    readonly Thread _feeder;
    readonly Lock _feeding = new();
    volatile bool _isClosing;

    RaylibSound()
    {
        Rl.SetAudioStreamBufferSizeDefault(BufferSize);
        // Music is fed beside the frames, so that it goes on while a long one loads a scene.
        _feeder = new Thread(Feed) { IsBackground = true, Name = "music" };
        _feeder.Start();
    }

    public bool IsAudible => true;

    /// <summary>Opens the device, or returns null when there is none.</summary>
    public static RaylibSound? Open()
    {
        Interop.QuietSoundSystem();
        Rl.InitAudioDevice();
        if (!Rl.IsAudioDeviceReady()) return null;
        // Without a real device the library offers one that throws everything away.
        if (!LibraryLog.HasOnlySilentDevice) return new RaylibSound();
        Rl.CloseAudioDevice();
        return null;
    }

    public IClip Load(SoundFile file, bool isMusic) => new RaylibClip(this, file, isMusic);

    public void Update(float seconds)
    {
        for (var i = _running.Count - 1; i >= 0; i--)
        {
            _running[i].Advance(seconds);
            if (_running[i].HasEnded) Remove(i);
        }
    }

    public void Add(RaylibVoice voice)
    {
        lock (_feeding) _running.Add(voice);
    }

    public void EndAll(RaylibClip clip)
    {
        for (var i = _running.Count - 1; i >= 0; i--)
            if (_running[i].Clip == clip) Remove(i);
    }

    void Remove(int i)
    {
        lock (_feeding)
        {
            _running[i].Release();
            _running.RemoveAt(i);
        }
    }

    void Feed()
    {
        while (!_isClosing)
        {
            lock (_feeding)
            {
                foreach (var voice in _running) voice.Feed();
            }
            Thread.Sleep(FeedingPause);
        }
    }

    public void Dispose()
    {
        _isClosing = true;
        _feeder.Join();
        while (_running.Count > 0) Remove(_running.Count - 1);
        Rl.CloseAudioDevice();
    }
}
