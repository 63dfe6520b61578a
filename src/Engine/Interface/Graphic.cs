namespace Tarnmere.Engine.Interface;

/// <summary>A component that can be seen, and touched unless it refuses.</summary>
public abstract class Graphic : Component
{
    /// <summary>Tint of the whole graphic.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>A picture shader, or null for plain drawing.</summary>
    public Material? Material { get; set; }

    public Blend Blend { get; set; }

    /// <summary>Whether the pointer can hit this graphic. Decorations leave it off.</summary>
    public bool TakesPointer { get; set; }

    /// <summary>Draws into the node's own space; the painter already carries transform, opacity, material and clip.</summary>
    protected internal abstract void OnDraw(Painter painter);

    /// <summary>Asked only while <see cref="TakesPointer"/> is on, with a point of the node's own space.</summary>
    protected internal virtual bool IsHit(Vector2 point) => Node.Rect.Contains(point);
}
