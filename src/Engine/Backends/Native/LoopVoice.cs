using NVorbis;
using static SDL.SDL3;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>Plays a clip over and over without a seam, unpacking it piece by piece.</summary>
internal sealed unsafe class LoopVoice : DeviceVoice
{
    /// <summary>Seconds that are unpacked ahead, so that the device never waits for the feeder.</summary>
    const float Ahead = 0.6f, Piece = 0.2f;

    readonly VorbisReader _file;
    readonly float[] _piece;
    readonly short[] _samples;
    readonly int _bytesAhead;
    volatile bool _isBroken;

    public LoopVoice(DeviceClip clip, byte[] ogg, float volume) : base(clip, volume)
    {
        _file = new VorbisReader(new MemoryStream(ogg));
        var samplesPerSecond = _file.SampleRate * _file.Channels;
        _piece = new float[(int)(_file.SampleRate * Piece) * _file.Channels];
        _samples = new short[_piece.Length];
        _bytesAhead = (int)(samplesPerSecond * Ahead) * sizeof(short);
        Begin(_file.Channels, _file.SampleRate);
        Feed();
        clip.Output.Connect(Stream);
    }

    public override void Feed()
    {
        try
        {
            while (!_isBroken && SDL_GetAudioStreamQueued(Stream) < _bytesAhead) Unpack();
        }
        catch (Exception failure)
        {
            // In the feeder's thread nobody else would catch it.
            Log.Failure(Clip.Name, failure);
            _isBroken = true;
        }
    }

    void Unpack()
    {
        var count = _file.ReadSamples(_piece, 0, _piece.Length);
        if (count > 0) Put(VorbisSamples.Round(_piece.AsSpan(0, count), _samples));
        else if (_file.SamplePosition > 0) _file.SamplePosition = 0;
        else throw new InvalidDataException("It holds no samples.");
    }

    public override void Release()
    {
        base.Release();
        _file.Dispose();
    }

    protected override bool IsHeard() => !_isBroken;
}
