using NVorbis;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>The unpacked samples of a short sound, those of all channels in turn.</summary>
internal sealed record VorbisSamples(short[] Samples, int Channels, int SamplesPerSecond)
{
    public static VorbisSamples Unpack(byte[] ogg)
    {
        using var file = new VorbisReader(new MemoryStream(ogg));
        var unpacked = new float[file.TotalSamples * file.Channels];
        var count = 0;
        while (count < unpacked.Length && file.ReadSamples(unpacked, count, unpacked.Length - count) is > 0 and var read) count += read;
        return new VorbisSamples(Round(unpacked.AsSpan(0, count), new short[count]).ToArray(), file.Channels, file.SampleRate);
    }

    /// <summary>Turns samples from -1 to 1 into those of 16 bits, which take half of the memory.</summary>
    /// <returns>The part of the buffer that was filled.</returns>
    public static ReadOnlySpan<short> Round(ReadOnlySpan<float> samples, short[] buffer)
    {
        for (var i = 0; i < samples.Length; i++) buffer[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        return buffer.AsSpan(0, samples.Length);
    }
}
