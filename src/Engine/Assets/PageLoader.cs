using System.Globalization;
using System.IO.Compression;

namespace Tarnmere.Engine.Assets;

/// <summary>A texture with many pictures on it.</summary>
internal sealed class PageLoader : IAssetLoader
{
    sealed record Page(int Width, int Height, byte[] Pixels, string Name);

    public string Kind => "page";
    public Type Makes => typeof(Texture);
    public FileReading Reading => FileReading.WithWindow;

    public object Read(AssetSource source)
    {
        var details = source.Details.Split(' ', 3);
        int width = int.Parse(details[0], CultureInfo.InvariantCulture), height = int.Parse(details[1], CultureInfo.InvariantCulture);
        return new Page(width, height, source.Bytes.IsEmpty ? [] : Unpack(source.Bytes, width, height), details[2]);
    }

    public object Finish(object read, AssetSource source, Host host)
    {
        var page = (Page)read;
        var texture = host.Backend.Graphics.Create(page.Width, page.Height, page.Pixels, mipmaps: true);
        texture.Name = page.Name;
        return texture;
    }

    public void Unload(object asset) => ((Texture)asset).Dispose();

    static byte[] Unpack(ReadOnlyMemory<byte> file, int width, int height)
    {
        var pixels = GC.AllocateUninitializedArray<byte>(width * height * 4);
        using var packed = new ZLibStream(new MemoryStream(file.ToArray()), CompressionMode.Decompress);
        packed.ReadExactly(pixels);
        return pixels;
    }
}
