namespace Tarnmere.Engine.Backends.Headless;

/// <summary>Textures that are only sizes.</summary>
internal sealed class HeadlessGraphics : IGraphics
{
    public bool IsDrawing => false;
    public bool CanCopy => true;

    public Texture Create(int width, int height, ReadOnlySpan<byte> pixels, bool mipmaps) => new(this, width, height, 0);
    public Texture Capture(PixelRect area) => new(this, area.Width, area.Height, 0);
    public byte[] Read(Texture texture) => new byte[texture.Width * texture.Height * 4];

    public void Write(Texture texture, PixelRect area, ReadOnlySpan<byte> pixels) { }
    public void Copy(Texture from, PixelRect area, Texture to, int x, int y) { }
    public void Release(Texture texture) { }
    public void Clear(Color color) { }
    public void Submit(in Batch batch, ReadOnlySpan<Vertex> corners) { }
}
