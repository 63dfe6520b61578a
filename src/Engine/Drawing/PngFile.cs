using SkiaSharp;

namespace Tarnmere.Engine.Drawing;

/// <summary>Writes what a window shows to disk: screenshots and previews.</summary>
public static class PngFile
{
    /// <param name="pixels">RGBA, four bytes each, first row at the top. Opacity is ignored.</param>
    public static void Write(string path, int width, int height, ReadOnlySpan<byte> pixels)
    {
        using var picture = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } folder) Directory.CreateDirectory(folder);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    /// <summary>Reads a texture back and writes it.</summary>
    public static void Write(string path, IGraphics graphics, Texture texture) =>
        Write(path, texture.Width, texture.Height, graphics.Read(texture));
}
