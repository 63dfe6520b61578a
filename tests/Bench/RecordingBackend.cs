using Tarnmere.Engine.Sound;

namespace Tarnmere.Bench;

/// <summary>Hands everything on, and notes the pictures of a frame when it is asked to.</summary>
sealed class RecordingBackend(IBackend inner) : IBackend, IGraphics
{
    /// <summary>A picture: its part of a texture, and its upper left, upper right and lower left corner on the screen, all in pixels.</summary>
    public readonly record struct Drawn(Texture Texture, Vector4 Part, Vector2 Corner, Vector2 Right, Vector2 Foot);

    List<Drawn>? _drawn;

    public List<Drawn> Record(Action frame)
    {
        var drawn = _drawn = [];
        frame();
        _drawn = null;
        return drawn;
    }

    public void Submit(in Batch batch, ReadOnlySpan<Vertex> corners)
    {
        for (var i = 0; _drawn != null && i < corners.Length; i += 4)
            Note(batch.Texture, corners.Slice(i, 4), i > 0 && IsGoneOn(corners[(i - 4)..i], corners.Slice(i, 4)));
        inner.Graphics.Submit(batch, corners);
    }

    /// <summary>A picture that bends is drawn in strips; together they are one.</summary>
    static bool IsGoneOn(ReadOnlySpan<Vertex> before, ReadOnlySpan<Vertex> strip) => before[1] == strip[0] && before[2] == strip[3];

    void Note(Texture texture, ReadOnlySpan<Vertex> corners, bool isGoneOn)
    {
        var size = new Vector4(texture.Width, texture.Height, texture.Width, texture.Height);
        var part = PartOf(corners) * size;
        if (isGoneOn) _drawn![^1] = _drawn[^1] with { Part = Union(part, _drawn[^1].Part), Right = At(corners[1]) };
        else _drawn!.Add(new Drawn(texture, part, At(corners[0]), At(corners[1]), At(corners[3])));

        static Vector2 At(Vertex corner) => new(corner.X, corner.Y);
    }

    static Vector4 PartOf(ReadOnlySpan<Vertex> corners)
    {
        var min = new Vector2(float.PositiveInfinity);
        var max = -min;
        foreach (var corner in corners) (min, max) = (Vector2.Min(min, new Vector2(corner.U, corner.V)), Vector2.Max(max, new Vector2(corner.U, corner.V)));
        return new Vector4(min, max.X, max.Y);
    }

    static Vector4 Union(Vector4 a, Vector4 b) => new(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Max(a.Z, b.Z), Math.Max(a.W, b.W));

    public IGraphics Graphics => this;
    public ISoundOutput Sound => inner.Sound;
    public int Width => inner.Width;
    public int Height => inner.Height;
    public event Action<bool>? FocusChanged { add => inner.FocusChanged += value; remove => inner.FocusChanged -= value; }
    public string ClipboardText { set => inner.ClipboardText = value; }
    public bool Poll(InputState into) => inner.Poll(into);
    public void BeginFrame() => inner.BeginFrame();
    public void EndFrame() => inner.EndFrame();
    public bool Open(Uri address) => inner.Open(address);
    public void Dispose() => inner.Dispose();

    public bool IsDrawing => inner.Graphics.IsDrawing;
    public bool CanCopy => inner.Graphics.CanCopy;
    public Texture Create(int width, int height, ReadOnlySpan<byte> pixels, bool mipmaps) => inner.Graphics.Create(width, height, pixels, mipmaps);
    public Texture CreateTarget(int width, int height) => inner.Graphics.CreateTarget(width, height);
    public void Write(Texture texture, PixelRect area, ReadOnlySpan<byte> pixels) => inner.Graphics.Write(texture, area, pixels);
    public void Copy(Texture from, PixelRect area, Texture to, int x, int y) => inner.Graphics.Copy(from, area, to, x, y);
    public Texture Capture(PixelRect area) => inner.Graphics.Capture(area);
    public void CaptureInto(PixelRect area, Texture to, PixelRect toArea) => inner.Graphics.CaptureInto(area, to, toArea);
    public byte[] Read(Texture texture) => inner.Graphics.Read(texture);
    public void Release(Texture texture) => inner.Graphics.Release(texture);
    public Shader CompileShader(ShaderSource source) => inner.Graphics.CompileShader(source);
    public void SetTarget(Texture? target, Color? clear) => inner.Graphics.SetTarget(target, clear);
}
