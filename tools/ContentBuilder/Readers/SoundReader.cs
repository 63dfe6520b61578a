using System.Buffers.Binary;
using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder.Readers;

/// <summary>Sounds. Effects have one channel and are kept in memory; music has two and is read while it plays.</summary>
internal sealed class SoundReader : ISourceReader
{
    public bool Takes(SourceFile file) => file.Ending == ".ogg";

    public void Read(IReadOnlyList<SourceFile> files, Product product) =>
        Parallel.ForEach(files, file => product.Faults.Catch(file, 0, () =>
            product.Add(new ContentItem(file.Address, Channels(file.Bytes) == 1 ? "sound" : "music", file, 0), file.Bytes)));

    // The first packet of the stream names its format and the number of channels.
    static int Channels(ReadOnlySpan<byte> ogg)
    {
        if (ogg.Length < 64 || !ogg.StartsWith("OggS"u8)) throw new ContentFault(0, "this is no Ogg file.");
        var packet = ogg[(27 + ogg[26])..];
        if (!packet.StartsWith("\x01vorbis"u8) || BinaryPrimitives.ReadInt32LittleEndian(packet[7..]) != 0)
            throw new ContentFault(0, "sounds have to be Ogg Vorbis.");
        return packet[11];
    }
}
