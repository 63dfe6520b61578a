namespace Tarnmere.Engine.Interface;

/// <summary>
/// For scenery that is as high as the column: in a narrow frame, which is higher than others (<see cref="Canvas.FrameGrowth"/>), it grows in width too,
/// as its <see cref="Sides"/> do. So it looks as in any other frame. Code must not scale the node.
/// </summary>
public sealed class GrowsInFrame : Component
{
    float _height;

    /// <summary>Whether the scenery is wider than the column.</summary>
    internal bool HasGrown => Node.Scale.X > 1;

    protected override void OnCreate() => _height = Node.SizeDelta.Y;
    protected override void OnEnable() => Fit();
    protected internal override void OnAnimate() => Fit();

    void Fit()
    {
        var more = Host.Canvas.ExtraHeight;
        Node.SizeDelta = Node.SizeDelta with { Y = _height - more };
        Node.Scale = new Vector2(1 + more / Node.Height);
    }
}
