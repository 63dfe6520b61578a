using System.Runtime.InteropServices;
using Raylib_cs;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>Plays a clip over and over without a seam, unpacking it piece by piece.</summary>
internal sealed unsafe class LoopVoice : RaylibVoice
{
    // The library reads the packed file where it lies.
    readonly GCHandle _bytes;

    // Main thread and feeder both change the stream.
    readonly Lock _gate = new();
    Music _stream;

    public LoopVoice(RaylibClip clip, byte[] ogg, float volume) : base(clip)
    {
        _bytes = GCHandle.Alloc(ogg, GCHandleType.Pinned);
        fixed (byte* ending = RaylibClip.Ending) _stream = Rl.LoadMusicStreamFromMemory((sbyte*)ending, (byte*)_bytes.AddrOfPinnedObject(), ogg.Length);
        if (_stream.CtxData == null) return;
        _stream.Looping = true;
        Volume = volume;
        Rl.PlayMusicStream(_stream);
        Feed();
    }

    public override float Volume
    {
        get;
        set
        {
            field = value;
            lock (_gate) Rl.SetMusicVolume(_stream, value * Gain);
        }
    }

    public override bool IsLooping
    {
        get => _stream.Looping;
        set
        {
            lock (_gate) _stream.Looping = value;
        }
    }

    public override void Feed()
    {
        lock (_gate)
        {
            if (_stream.CtxData != null) Rl.UpdateMusicStream(_stream);
        }
    }

    public override void Release()
    {
        lock (_gate)
        {
            if (_stream.CtxData != null) Rl.UnloadMusicStream(_stream);
            _stream = default;
        }
        _bytes.Free();
    }

    protected override bool IsHeard()
    {
        lock (_gate) return _stream.CtxData != null && Rl.IsMusicStreamPlaying(_stream);
    }

    protected override void OnPause()
    {
        lock (_gate) Rl.PauseMusicStream(_stream);
    }

    protected override void OnResume()
    {
        lock (_gate) Rl.ResumeMusicStream(_stream);
    }

    protected override void OnStop()
    {
        lock (_gate)
        {
            if (_stream.CtxData != null) Rl.StopMusicStream(_stream);
        }
    }
}
