namespace Tarnmere.Engine.Physics;

/// <summary>
/// Lets a node fall and fly, at fifty fixed steps a second with interpolation. It moves on the canvas whatever its
/// parent's scale is, and goes along when its parent is moved.
/// </summary>
public sealed class Body : Component
{
    // The anchored positions after the last two steps, and the interpolated one that was drawn.
    Vector2 _before, _now, _shown;

    /// <summary>World units a second; one is 100 canvas units.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Multiplier of gravity; 0 for none.</summary>
    public float GravityScale { get; set; }

    internal bool IsListed { get; set; }

    protected override void OnEnable()
    {
        _before = _now = _shown = Node.AnchoredPosition;
        Host.Physics.Add(this);
    }

    protected override void OnDisable() => TakePlace();

    /// <summary>Restores the simulated position, unless other code has moved the node meanwhile.</summary>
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
