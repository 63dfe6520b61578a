namespace Tarnmere.Engine.Interface;

/// <summary>
/// Shows which part of a scroll view's content is in view: its node becomes as long as that part and moves along its
/// parent's height. Where everything is in view it is not seen.
/// </summary>
public sealed class ScrollThumb : Component
{
    /// <summary>What it shows; without one, the nearest scroll view above.</summary>
    public ScrollView? View { get; set; }

    /// <summary>Room at both ends of the way.</summary>
    public float Inset { get; set; } = 8;

    /// <summary>It never gets shorter.</summary>
    public float LeastLength { get; set; } = 48;

    protected internal override void OnAnimate()
    {
        if ((View ??= Node.GetAbove<ScrollView>()) is not { Exists: true } view || Node.Parent is not { } parent) return;
        var (reach, way) = (view.Reach.Y, parent.Height - 2 * Inset);
        if (reach < 1)
        {
            Node.Scale = Vector2.Zero;
            return;
        }
        var length = Math.Max(LeastLength, way * way / (way + reach));
        // Pulled beyond an end it stops there.
        var part = Math.Clamp(view.Offset.Y / reach, 0, 1);
        Node.Scale = Vector2.One;
        Node.Height = length;
        Node.Position = Node.Position with { Y = parent.Rect.Top - Inset - (way - length) * part - length * (1 - Node.Pivot.Y) };
    }
}
