using SkiaSharp;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>Packs the pixels of a page into its file; the engine's page loader unpacks it.</summary>
internal static class PageFile
{
    public static unsafe byte[] Pack(Page page)
    {
        var info = new SKImageInfo(page.Width, page.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        fixed (byte* p = page.Pixels)
        {
            using var image = SKImage.FromPixels(info, (nint)p);
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            return data.ToArray();
        }
    }
}
