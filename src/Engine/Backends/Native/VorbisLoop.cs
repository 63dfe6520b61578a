using NVorbis;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>The samples of a long sound, unpacked piece by piece, over and over without a seam.</summary>
internal sealed class VorbisLoop
{
    const float PieceSeconds = 0.2f;

    readonly VorbisReader _file;
    readonly float[] _unpacked;
    readonly short[] _rounded;

    public VorbisLoop(byte[] ogg)
    {
        _file = new VorbisReader(new MemoryStream(ogg));
        _unpacked = new float[(int)(_file.SampleRate * PieceSeconds) * _file.Channels];
        _rounded = new short[_unpacked.Length];
    }

    /// <summary>Valid until the next call. Empty after the end of the last pass.</summary>
    public ReadOnlySpan<short> Next(bool isLastPass)
    {
        var count = Unpack();
        if (count == 0 && !isLastPass)
        {
            _file.SamplePosition = 0;
            count = Unpack();
            if (count == 0) throw new InvalidDataException("It holds no samples.");
        }
        return VorbisSamples.Round(_unpacked.AsSpan(0, count), _rounded);
    }

    int Unpack() => _file.ReadSamples(_unpacked, 0, _unpacked.Length);
}
