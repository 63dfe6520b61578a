namespace Tarnmere.Engine.Tests;

/// <summary>A graphics card that takes everything and shows nothing. A test overrides what it looks at.</summary>
public abstract class FakeGraphics : IGraphics
{
    public bool IsDrawing => true;
    public bool CanCopy => true;
    public virtual Texture Create(int width, int height, ReadOnlySpan<byte> pixels, bool mipmaps) => new(this, width, height, 1);
    public Texture Capture(PixelRect area) => Create(area.Width, area.Height, default, mipmaps: false);
    public virtual byte[] Read(Texture texture) => [];
    public virtual void Write(Texture texture, PixelRect area, ReadOnlySpan<byte> pixels) { }
    public void Copy(Texture from, PixelRect area, Texture to, int x, int y) { }
    public virtual void Release(Texture texture) { }
    public virtual void Clear(Color color) { }
    public virtual void Discard(PixelRect area) { }
    public virtual void Submit(in Batch batch, ReadOnlySpan<Vertex> corners) { }
}
