using System.IO.Compression;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>
/// Packs the pixels of a page into its file; the engine's page loader unpacks it. Plain pixels are smaller than filtered ones
/// as in PNG, since flat colours and upright gradients repeat themselves. Brotli takes an eighth off what Deflate leaves, and
/// unpacks almost as fast.
/// </summary>
internal static class PageFile
{
    public static byte[] Pack(Page page)
    {
        using var file = new MemoryStream();
        using (var packing = new BrotliStream(file, new BrotliCompressionOptions { Quality = 5 })) packing.Write(page.Pixels);
        return file.ToArray();
    }
}
