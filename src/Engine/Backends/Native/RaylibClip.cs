using Tarnmere.Engine.Sound;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>A sound file. What plays once is unpacked whole, in the background; what loops is unpacked while it plays.</summary>
internal sealed unsafe class RaylibClip : IClip
{
    /// <summary>The file extension, from which the library picks its decoder.</summary>
    public static readonly byte[] Ending = ".ogg\0"u8.ToArray();

    readonly RaylibSound _output;
    readonly SoundFile _file;

    // Several runs share the samples; each needs a handle of its own, which the next run takes over.
    readonly Stack<Raylib_cs.Sound> _spareRuns = new();
    Task<Raylib_cs.Sound>? _samples;

    public RaylibClip(RaylibSound output, SoundFile file, bool isMusic)
    {
        (_output, _file) = (output, file);
        // Effects must start without delay. Whether music loops is known only when it starts.
        if (!isMusic) Unpack();
    }

    public string Name => _file.Name;
    public float Length => _file.Length;

    /// <summary>The file cannot be read: the clip is silent.</summary>
    public bool IsBroken { get; private set; }

    public IVoice Play(float volume, bool loop)
    {
        if (!loop) Unpack();
        RaylibVoice voice = loop ? new LoopVoice(this, _file.ReadBytes(), volume) : new EffectVoice(this, volume);
        _output.Add(voice);
        return voice;
    }

    /// <summary>A handle to play the samples with; null while they are being unpacked.</summary>
    public Raylib_cs.Sound? TakeRun()
    {
        if (_samples is not { IsCompleted: true }) return null;
        if (_spareRuns.TryPop(out var spare)) return spare;
        if (_samples.IsCompletedSuccessfully) return Rl.LoadSoundAlias(_samples.Result);
        if (!IsBroken) Log.Warning($"{Name} stays silent: {_samples.Exception!.InnerException!.Message}");
        IsBroken = true;
        return null;
    }

    public void GiveBack(Raylib_cs.Sound run) => _spareRuns.Push(run);

    public void Dispose()
    {
        _output.EndAll(this);
        foreach (var run in _spareRuns) Rl.UnloadSoundAlias(run);
        _spareRuns.Clear();
        if (_samples == null) return;
        // Rarely still at work: only when a clip goes right after it came.
        Task.WaitAny(_samples);
        if (_samples.IsCompletedSuccessfully) Rl.UnloadSound(_samples.Result);
        _samples = null;
    }

    void Unpack() => _samples ??= Task.Run(() =>
    {
        var ogg = _file.ReadBytes();
        fixed (byte* ending = Ending)
        fixed (byte* first = ogg)
        {
            var wave = Rl.LoadWaveFromMemory((sbyte*)ending, first, ogg.Length);
            if (wave.Data == null) throw new InvalidDataException("its samples cannot be unpacked.");
            var sound = Rl.LoadSoundFromWave(wave);
            Rl.UnloadWave(wave);
            return sound;
        }
    });
}
