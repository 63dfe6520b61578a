namespace Tarnmere.Engine.Interface;

/// <summary>
/// The column of the window in which the game is laid out: as high as the window, at most 0.6 of that wide, centred.
/// Its width is always <see cref="ReferenceWidth"/> units, so its height follows from the window.
/// </summary>
public sealed class Canvas
{
    public const float ReferenceWidth = 768;
    public const string DefaultLayer = "Default";
    const float WidestColumn = 0.6f;

    /// <summary>Nested deeper than this, the rest waits for the next frame.</summary>
    const int MostLayoutRounds = 10;

    readonly DrawOrder _order;
    readonly List<ChildLayout> _layouts = [];

    internal Canvas(Host host)
    {
        Host = host;
        Painter = new Painter(host.Backend.Graphics);
        Pointer = new PointerInput(this);
        _order = new DrawOrder(this);
        Measure(host.Backend.Width, host.Backend.Height);
    }

    internal Host Host { get; }
    internal Painter Painter { get; }
    internal PointerInput Pointer { get; }

    /// <summary>Names of the drawing layers, from back to front.</summary>
    public IReadOnlyList<string> Layers { get; set; } = ["Background", "bottom", DefaultLayer, "Top"];

    /// <summary>Width and height in canvas units.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Pixels of one canvas unit.</summary>
    public float Scale { get; private set; }

    /// <summary>The column in window pixels.</summary>
    public PixelRect Column { get; private set; }

    /// <summary>From canvas units, origin in the centre and y up, to window pixels.</summary>
    internal Matrix3x2 UnitsToPixels { get; private set; }

    /// <summary>Raised after the window has changed its size.</summary>
    public event Action? Resized;

    /// <summary>Window pixels to canvas units.</summary>
    public Vector2 ToCanvas(Vector2 pixels) =>
        new((pixels.X - UnitsToPixels.M31) / Scale, (UnitsToPixels.M32 - pixels.Y) / Scale);

    internal PixelRect ToPixels(Rect area)
    {
        var r = area.Transform(UnitsToPixels);
        int left = (int)MathF.Round(r.Left), top = (int)MathF.Round(r.Bottom);
        return new PixelRect(left, top, (int)MathF.Round(r.Right) - left, (int)MathF.Round(r.Top) - top);
    }

    /// <summary>The place of a layer from back to front; a name that is not listed counts as the default layer.</summary>
    internal int LayerNumber(string name)
    {
        var standard = 0;
        for (var i = 0; i < Layers.Count; i++)
        {
            if (Layers[i] == name) return i;
            if (Layers[i] == DefaultLayer) standard = i;
        }
        return standard;
    }

    internal void Measure(int width, int height)
    {
        var columnWidth = Math.Max(1, Math.Min(width, (int)MathF.Round(height * WidestColumn)));
        var column = new PixelRect((width - columnWidth) / 2, 0, columnWidth, Math.Max(1, height));
        if (column == Column) return;
        Column = column;
        Scale = columnWidth / ReferenceWidth;
        Size = new Vector2(ReferenceWidth, column.Height / Scale);
        UnitsToPixels = new Matrix3x2(Scale, 0, 0, -Scale, column.X + column.Width * 0.5f, column.Height * 0.5f);
        Host.Root.SizeDelta = Size;
        Resized?.Invoke();
    }

    internal void Add(ChildLayout layout) => _layouts.Add(layout);
    internal void Remove(ChildLayout layout) => _layouts.Remove(layout);

    /// <summary>Lets rows, columns and grids place their children.</summary>
    internal void Layout()
    {
        // Backwards, since a node is switched on before those below it. A size that comes from above needs another round.
        for (var round = 0; round < MostLayoutRounds; round++)
        {
            var hasChanged = false;
            for (var i = _layouts.Count - 1; i >= 0; i--) hasChanged |= _layouts[i].PlaceIfChanged();
            if (!hasChanged) return;
        }
    }

    internal void Draw()
    {
        _order.Build(Host.Root);
        Host.Backend.Graphics.SetTarget(null, Color.Black);
        Painter.ResetCounts();
        DrawItems(_order.Items, UnitsToPixels);
        Painter.Flush();
    }

    void DrawItems(List<DrawItem> items, in Matrix3x2 toPixels)
    {
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[i];
            var graphic = item.Graphic;
            if (item.Opacity <= 0) continue;
            Painter.Transform = graphic.Node.World * toPixels;
            Painter.Opacity = item.Opacity;
            Painter.Shade = item.Shade;
            Painter.Material = graphic.Material;
            Painter.Blend = graphic.Blend;
            Painter.Clip = item.Clip;
            graphic.OnDraw(Painter);
        }
    }
}
