namespace Tarnmere.Engine.Interface;

/// <summary>Shows a <see cref="PixelTexture"/> of its own in its node's rectangle.</summary>
public class PixelPicture : Graphic
{
    PixelTexture? _pixels;

    public int PixelWidth => _pixels?.Width ?? 0;
    public int PixelHeight => _pixels?.Height ?? 0;

    protected internal override Rect? DrawnArea => Node.Rect;

    PixelTexture Pixels => _pixels ?? throw new InvalidOperationException($"{this} has no pixels yet; call {nameof(Reset)} first.");

    /// <summary>Gives the picture its size in pixels and one colour.</summary>
    public void Reset(int width, int height, Color color)
    {
        if (_pixels != null && (width, height) == (PixelWidth, PixelHeight))
        {
            _pixels.Fill(color);
            return;
        }
        _pixels?.Dispose();
        _pixels = new PixelTexture(width, height, color);
    }

    /// <inheritdoc cref="PixelTexture.Row"/>
    public Span<uint> Row(int y) => Pixels.Row(y);

    /// <inheritdoc cref="PixelTexture.Changed"/>
    public void Changed(PixelRect area) => Pixels.Changed(area);

    /// <summary>The pixel, from the upper left, at a point of the node's own space. Not clamped to the picture.</summary>
    public Vector2 PixelAt(Vector2 local)
    {
        var area = Node.Rect;
        return new Vector2((local.X - area.Left) * PixelWidth / area.Width, (area.Top - local.Y) * PixelHeight / area.Height);
    }

    protected override void OnDestroy() => _pixels?.Dispose();

    protected internal override void OnDraw(Painter painter)
    {
        if (_pixels != null) painter.Quad(_pixels.Texture, Node.Rect, new Vector4(0, 0, 1, 1), painter.Ink(Color));
    }
}
