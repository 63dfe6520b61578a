namespace Tarnmere.Engine.Physics;

/// <summary>
/// Lets a node fall and fly, fifty steps a second and drawn smoothly between them. It moves on the canvas whatever its
/// parent's scale is, and goes along when its parent is moved.
/// </summary>
public sealed class Body : Component
{
    // Where the last two steps led, counted from the anchors, and what was drawn between them.
    Vector2 _before, _now, _shown;

    /// <summary>World units a second; one is 100 canvas units.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>How strongly it is drawn down: 1 like a stone, 0 not at all.</summary>
    public float GravityScale { get; set; }

    internal bool IsListed { get; set; }

    protected override void OnEnable()
    {
        _before = _now = _shown = Node.AnchoredPosition;
        Host.Physics.Add(this);
    }

    protected override void OnDisable() => TakePlace();

    /// <summary>Puts the node where it really is, unless other code has moved it meanwhile.</summary>
    internal void TakePlace()
    {
        if (Node.AnchoredPosition == _shown) Node.AnchoredPosition = _now;
        _before = _now = _shown = Node.AnchoredPosition;
    }

    internal void StepEnded() => _now = _shown = Node.AnchoredPosition;

    internal void ShowBetween(float part)
    {
        if (Node.AnchoredPosition != _shown) return;
        Node.AnchoredPosition = _shown = Vector2.Lerp(_before, _now, part);
    }
}
