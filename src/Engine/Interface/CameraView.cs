namespace Tarnmere.Engine.Interface;

/// <summary>
/// A picture that shows another part of the tree: an aquarium behind glass, the cut-out of a scene. The subject is drawn into a texture
/// of its own, at most <see cref="Rate"/> times a second.
/// </summary>
public class CameraView : Graphic
{
    Texture? _texture;
    double _drawnAt;
    bool _isRendering;

    /// <summary>What is shown, with everything below it.</summary>
    public Node? Subject { get; set; }

    /// <summary>The subject is seen here only, and the pointer does not reach it. Off: it is drawn a second time.</summary>
    public bool IsOnlyPlace { get; set; }

    /// <summary>The part of the subject's own space that fills the picture; null for its whole rectangle.</summary>
    public Rect? Part { get; set; }

    /// <summary>Resolution of the texture relative to the pixels that the picture covers at scale 1. Lower is faster and softer.</summary>
    public float Detail { get; set; } = 1;

    /// <summary>Redraws per second; 0 for every frame.</summary>
    public float Rate { get; set; }

    protected internal override Rect? DrawnArea => Node.Rect;

    protected override void OnEnable()
    {
        _drawnAt = double.NegativeInfinity;
        Host.Canvas.Add(this);
    }

    protected override void OnDisable()
    {
        Host.Canvas.Remove(this);
        _texture?.Dispose();
        _texture = null;
    }

    protected internal override void OnDraw(Painter painter)
    {
        // Not inside its own texture: a subject may hold the picture that shows it.
        if (_texture != null && !_isRendering) painter.Quad(_texture, Node.Rect, new Vector4(0, 0, 1, 1), painter.Ink(Color));
    }

    /// <summary>Draws the subject into the texture if it is time.</summary>
    internal void Render(Canvas canvas)
    {
        if (Subject is not { InScene: true } subject || Rate > 0 && Time.RealSinceStart - _drawnAt < 1 / Rate) return;
        var part = Part ?? subject.Rect;
        // Not by its scale on the screen: a window that pops up would make a new texture in every frame.
        var covered = Node.Size * canvas.Scale * Detail;
        var (width, height) = ((int)MathF.Ceiling(covered.X), (int)MathF.Ceiling(covered.Y));
        if (part is not { Width: > 0, Height: > 0 } || width < 1 || height < 1 || !Matrix3x2.Invert(subject.World, out var toSubject)) return;

        _drawnAt = Time.RealSinceStart;
        var graphics = canvas.Painter.Graphics;
        if (_texture?.Width != width || _texture.Height != height)
        {
            _texture?.Dispose();
            _texture = graphics.CreateTarget(width, height);
            _texture.Name = Node.Path;
        }
        var (scaleX, scaleY) = (width / part.Width, height / part.Height);
        var toPixels = toSubject * new Matrix3x2(scaleX, 0, 0, -scaleY, -part.Left * scaleX, part.Top * scaleY);
        graphics.SetTarget(_texture, Color.Clear);
        _isRendering = true;
        canvas.DrawTree(subject, toPixels, new PixelRect(0, 0, width, height));
        canvas.Painter.Flush();
        _isRendering = false;
    }
}
