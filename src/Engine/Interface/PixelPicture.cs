using System.Runtime.InteropServices;

namespace Tarnmere.Engine.Interface;

/// <summary>
/// A picture whose pixels code writes: a dirty glass that is wiped clean. Changed pixels go to the graphics card once, before the next drawing.
/// </summary>
public class PixelPicture : Graphic
{
    uint[] _pixels = [];
    uint[] _sent = [];
    Texture? _texture;
    PixelRect _changed;

    public int PixelWidth { get; private set; }
    public int PixelHeight { get; private set; }

    protected internal override Rect? DrawnArea => Node.Rect;

    /// <summary>Gives the picture its size in pixels and one colour.</summary>
    public void Reset(int width, int height, Color color)
    {
        if (width < 1 || height < 1) throw new ArgumentException($"A picture of {width} x {height} pixels cannot be drawn.");
        if ((width, height) != (PixelWidth, PixelHeight))
        {
            (PixelWidth, PixelHeight) = (width, height);
            _pixels = new uint[width * height];
            _texture?.Dispose();
            _texture = null;
        }
        _pixels.AsSpan().Fill(color.Premultiplied());
        _changed = new PixelRect(0, 0, width, height);
    }

    /// <summary>
    /// One row of pixels from the top, as <see cref="Color.Premultiplied"/> gives them. Tell <see cref="Changed"/> what you have written.
    /// </summary>
    public Span<uint> Row(int y) => _pixels.AsSpan(y * PixelWidth, PixelWidth);

    /// <summary>Pixels in this rectangle have been written. It must lie inside the picture.</summary>
    public void Changed(PixelRect area)
    {
        if (area.Width <= 0 || area.Height <= 0) return;
        if (area.X < 0 || area.Y < 0 || area.X + area.Width > PixelWidth || area.Y + area.Height > PixelHeight)
            throw new ArgumentException($"{area} does not lie inside a picture of {PixelWidth} x {PixelHeight} pixels.");
        if (_changed.Width == 0)
        {
            _changed = area;
            return;
        }
        int left = Math.Min(_changed.X, area.X), top = Math.Min(_changed.Y, area.Y);
        _changed = new PixelRect(left, top,
            Math.Max(_changed.X + _changed.Width, area.X + area.Width) - left, Math.Max(_changed.Y + _changed.Height, area.Y + area.Height) - top);
    }

    /// <summary>The pixel, from the upper left, at a point of the node's own space. Outside the picture it counts on.</summary>
    public Vector2 PixelAt(Vector2 local)
    {
        var area = Node.Rect;
        return new Vector2((local.X - area.Left) * PixelWidth / area.Width, (area.Top - local.Y) * PixelHeight / area.Height);
    }

    protected override void OnDestroy() => _texture?.Dispose();

    protected internal override void OnPrepare(in Matrix3x2 toPixels)
    {
        if (PixelWidth == 0) return;
        var graphics = Host.Backend.Graphics;
        if (_texture == null)
        {
            _texture = graphics.Create(PixelWidth, PixelHeight, MemoryMarshal.AsBytes(_pixels.AsSpan()), mipmaps: false);
            _texture.Name = Node.Path;
        }
        else if (_changed.Width > 0) graphics.Write(_texture, _changed, MemoryMarshal.AsBytes(ChangedPixels()));
        _changed = default;
    }

    protected internal override void OnDraw(Painter painter)
    {
        if (_texture != null) painter.Quad(_texture, Node.Rect, new Vector4(0, 0, 1, 1), painter.Ink(Color));
    }

    /// <summary>The changed rectangle in one piece.</summary>
    ReadOnlySpan<uint> ChangedPixels()
    {
        var (area, count) = (_changed, _changed.Width * _changed.Height);
        if (area.Width == PixelWidth) return _pixels.AsSpan(area.Y * PixelWidth, count);
        if (_sent.Length < count) _sent = new uint[count];
        for (var y = 0; y < area.Height; y++) Row(area.Y + y).Slice(area.X, area.Width).CopyTo(_sent.AsSpan(y * area.Width));
        return _sent.AsSpan(0, count);
    }
}
