namespace Tarnmere.Engine.Physics;

/// <summary>
/// A trigger box: it reports moving boxes that enter it and does not stop them. On a node with a <see cref="Body"/>
/// it is the moving box.
/// </summary>
public sealed class BoxCollider : Component
{
    /// <summary>In the node's own space.</summary>
    public Vector2 Size { get; set; } = new(100);

    /// <summary>The centre, counted from the node's pivot.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>
    /// A moving box has come into this one, which is static; passes the moving one. Raised once for every entering, at the moment
    /// and the place of the touch, however fast it comes. A listener may change its speed, and switch off or destroy both.
    /// </summary>
    public Signal<BoxCollider> Entered { get; } = new();

    internal Box Place { get; private set; }
    internal bool IsMoving { get; set; }
    internal bool IsListed { get; set; }

    internal void Locate() => Place = Box.Of(Node, Size, Offset);

    protected override void OnEnable() => Host.Physics.Add(this);
}
