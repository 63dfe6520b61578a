namespace Tarnmere.Game.Orders;

/// <summary>Lines its active children up from its lower left corner. They never jump: each glides from its old slot to its new one.</summary>
/// <remarks>
/// Every move is relative and adds to those under way, so a child ends in its slot whatever overlaps. Whoever else moves a
/// child does the same, with moves that add up to zero. While the layout is disabled, slots only change by <see cref="Arrange"/>.
/// </remarks>
public sealed class LineLayout : Component
{
    const float GlideTime = 0.2f;

    /// <summary>The x that each child has, or is on its way to.</summary>
    readonly Dictionary<Node, float> _slots = [];
    readonly HashSet<Node> _leaving = [];
    float _share;

    /// <summary>Room before the first child and after the last one.</summary>
    public float Padding { get; set; }

    public float Spacing { get; set; }

    /// <summary>The child that makes room for itself as it grows; its neighbours follow in the same frame.</summary>
    public Node? Growing { get; set; }

    /// <summary>The share of its room that <see cref="Growing"/> gets even while it is smaller.</summary>
    public float ReservedShare { get; set; }

    /// <summary>The centre of a child's slot, counted from the start of the line.</summary>
    public float SlotOf(Node child) => _slots.GetValueOrDefault(child);

    /// <summary>Sends all children to their slots. New ones are put there at once.</summary>
    /// <param name="seconds">0 to put all of them there at once.</param>
    /// <param name="except">Stays where it is for now.</param>
    public void Arrange(float seconds = GlideTime, Ease ease = Ease.OutSine, Node? except = null)
    {
        // Hot: every frame.
        _share = GrownShare();
        var left = Padding;
        for (var i = 0; i < Node.ChildCount; i++)
        {
            var child = Node[i];
            if (!child.Active) _slots.Remove(child);
            if (!child.Active || _leaving.Contains(child)) continue;
            var room = (child.Width + Spacing) * (child == Growing ? _share : 1);
            if (child != except) Send(child, left + (room - Spacing) / 2, seconds, ease);
            left += room;
        }
        // Never narrower than the view, which would snap it to its start.
        Node.Width = Math.Max(left - Spacing + Padding, Node.Parent?.Width ?? 0);
    }

    /// <summary>The child stays where it is, but gives up its slot.</summary>
    public void Release(Node child) => _leaving.Add(child);

    /// <summary>The child has left the line, or is about to join it anew.</summary>
    public void Forget(Node child)
    {
        _slots.Remove(child);
        _leaving.Remove(child);
    }

    protected override void OnAnimate() => Arrange(GrownShare() == _share ? GlideTime : 0);

    float GrownShare() => Math.Max(ReservedShare, Growing?.Scale.X ?? 0);

    void Send(Node child, float slot, float seconds, Ease ease)
    {
        var isKnown = _slots.TryGetValue(child, out var old);
        if (isKnown && old == slot) return;
        _slots[child] = slot;
        if (!isKnown)
        {
            child.AnchorMin = child.AnchorMax = Vector2.Zero;
            child.AnchoredPosition = new Vector2(slot, child.Pivot.Y * child.Height);
        }
        else if (seconds == 0) child.AnchoredPosition += new Vector2(slot - old, 0);
        else child.MoveBy(new Vector2(slot - old, 0), seconds).Ease(ease);
    }
}
