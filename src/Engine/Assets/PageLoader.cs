namespace Tarnmere.Engine.Assets;

/// <summary>A texture with many pictures on it. Its file holds deflated pixels.</summary>
internal sealed class PageLoader : IAssetLoader
{
    public string Kind => "page";
    public Type Makes => typeof(Texture);
    public FileReading Reading => FileReading.WithWindow;

    public object Read(AssetSource source) => new PagePixels(source);

    public async Task<object> Upload(Task<object> reading, IGraphics graphics)
    {
        var pixels = (PagePixels)await reading.ConfigureAwait(false);
        if (graphics.CreateLater(pixels.Width, pixels.Height, pixels.Memory) is not { } creating) return pixels;
        using (pixels) return pixels.Describe(await creating.ConfigureAwait(false));
    }

    public object Finish(object read, AssetSource source, Host host)
    {
        if (read is Texture uploaded) return uploaded;
        using var pixels = (PagePixels)read;
        return pixels.Describe(host.Backend.Graphics.Create(pixels.Width, pixels.Height, pixels.GetSpan(), mipmaps: true));
    }

    public void Unload(object asset) => ((Texture)asset).Dispose();
}
