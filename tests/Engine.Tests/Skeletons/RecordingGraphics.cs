namespace Tarnmere.Engine.Tests.Skeletons;

/// <summary>Remembers the corners of everything that was drawn.</summary>
sealed class RecordingGraphics : IGraphics
{
    public List<Vertex> Corners { get; } = [];

    public bool IsDrawing => true;
    public bool CanCopy => false;
    public void Submit(in Batch batch, ReadOnlySpan<Vertex> corners) => Corners.AddRange(corners);

    public Texture Create(int width, int height, ReadOnlySpan<byte> pixels, bool mipmaps) => new(this, width, height, 0);
    public Sprite Sprite(float width, float height) =>
        new(Create((int)width, (int)height, default, false), 0, 0, (int)width, (int)height, new Vector2(width, height));

    public void SetTarget(Texture? target, Color? clear) { }
    public void Release(Texture texture) { }
    public void Write(Texture texture, PixelRect area, ReadOnlySpan<byte> pixels) { }
    public void Copy(Texture from, PixelRect area, Texture to, int x, int y) { }
    public Texture CreateTarget(int width, int height) => Create(width, height, default, false);
    public Texture Capture(PixelRect area) => Create(area.Width, area.Height, default, false);
    public byte[] Read(Texture texture) => [];
}
