using System.Runtime.InteropServices;

namespace Tarnmere.Engine.Tests.Text;

/// <summary>Draws quads into memory: slow, but every pixel can be asked.</summary>
public sealed class PixelGraphics : FakeGraphics
{
    readonly Dictionary<Texture, byte[]> _textures = [];

    public PixelGraphics(int width, int height)
    {
        Screen = new Texture(this, width, height, 1);
        _textures[Screen] = new byte[width * height * 4];
    }

    public Texture Screen { get; }

    /// <summary>Four bytes a pixel, row by row from the top.</summary>
    public byte[] Pixels => _textures[Screen];

    public int Writes { get; private set; }

    public override Texture Create(int width, int height, ReadOnlySpan<byte> pixels, bool mipmaps)
    {
        var texture = new Texture(this, width, height, 1);
        var memory = new byte[width * height * 4];
        pixels.CopyTo(memory);
        _textures.Add(texture, memory);
        return texture;
    }

    public override void Write(Texture texture, PixelRect area, ReadOnlySpan<byte> pixels)
    {
        Writes++;
        for (var y = 0; y < area.Height; y++)
            pixels.Slice(y * area.Width * 4, area.Width * 4).CopyTo(_textures[texture].AsSpan(((area.Y + y) * texture.Width + area.X) * 4));
    }

    public override void Release(Texture texture) => _textures.Remove(texture);
    public override byte[] Read(Texture texture) => _textures[texture];

    public override void Clear(Color color) => MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan()).Fill(color.Premultiplied());

    public override void Submit(in Batch batch, ReadOnlySpan<Vertex> corners)
    {
        for (var i = 0; i < corners.Length; i += 4) Draw(batch.Texture, corners.Slice(i, 4));
    }

    void Draw(Texture texture, ReadOnlySpan<Vertex> c)
    {
        // A quad is a parallelogram: from a pixel back to the fractions of its two edges.
        var edges = new Matrix3x2(c[1].X - c[0].X, c[1].Y - c[0].Y, c[3].X - c[0].X, c[3].Y - c[0].Y, c[0].X, c[0].Y);
        if (!Matrix3x2.Invert(edges, out var back)) return;
        float left = c[0].X, right = c[0].X, top = c[0].Y, bottom = c[0].Y;
        foreach (var v in c)
        {
            (left, right) = (Math.Min(left, v.X), Math.Max(right, v.X));
            (top, bottom) = (Math.Min(top, v.Y), Math.Max(bottom, v.Y));
        }
        var tint = new Vector4(c[0].Color & 255, c[0].Color >> 8 & 255, c[0].Color >> 16 & 255, c[0].Color >> 24) / 255;
        var target = Pixels;
        for (var y = Math.Max(0, (int)top); y < Math.Min(Screen.Height, bottom); y++)
            for (var x = Math.Max(0, (int)left); x < Math.Min(Screen.Width, right); x++)
            {
                var at = Vector2.Transform(new Vector2(x + 0.5f, y + 0.5f), back);
                if (at.X < 0 || at.Y < 0 || at.X >= 1 || at.Y >= 1) continue;
                var source = Sample(texture, (c[0].U + (c[1].U - c[0].U) * at.X) * texture.Width, (c[0].V + (c[3].V - c[0].V) * at.Y) * texture.Height) * tint;
                var i = (y * Screen.Width + x) * 4;
                for (var n = 0; n < 4; n++) target[i + n] = (byte)(source[n] + target[i + n] * (1 - source.W / 255) + 0.5f);
            }
    }

    Vector4 Sample(Texture texture, float u, float v)
    {
        (u, v) = (u - 0.5f, v - 0.5f);
        int x = (int)MathF.Floor(u), y = (int)MathF.Floor(v);
        return Vector4.Lerp(
            Vector4.Lerp(Pixel(texture, x, y), Pixel(texture, x + 1, y), u - x),
            Vector4.Lerp(Pixel(texture, x, y + 1), Pixel(texture, x + 1, y + 1), u - x), v - y);
    }

    Vector4 Pixel(Texture texture, int x, int y)
    {
        var i = (Math.Clamp(y, 0, texture.Height - 1) * texture.Width + Math.Clamp(x, 0, texture.Width - 1)) * 4;
        var pixels = _textures[texture];
        return new Vector4(pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]);
    }
}
