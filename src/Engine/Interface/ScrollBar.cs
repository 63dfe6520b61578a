namespace Tarnmere.Engine.Interface;

/// <summary>Shows and changes the position of a scroll view. Its first child is the thumb; the node itself is the track.</summary>
public class ScrollBar : Component, IPointerDown, IDrag
{
    float _grabbedAt;

    /// <summary>The view it belongs to. Unless set, the nearest one above it or beside it.</summary>
    public ScrollView? View { get; set; }

    /// <summary>A horizontal bar, for views that scroll sideways.</summary>
    public bool Horizontal { get; set; }

    /// <summary>Minimum length of the thumb, so that it stays easy to grab.</summary>
    public float ShortestThumb { get; set; } = 48;

    protected override void OnCreate()
    {
        View ??= Node.GetAbove<ScrollView>() ?? Node.Parent?.GetBelow<ScrollView>();
        if (Node.Get<Graphic>() is { } graphic) graphic.TakesPointer = true;
        else Node.Add<TouchArea>();
    }

    // After everything that may have moved the content.
    protected internal override void OnAnimate()
    {
        if (View is not { Exists: true } view || Node.ChildCount == 0) return;
        var thumb = Node[0];
        var (reach, length) = (Along(view.Reach), Along(Node.Size));
        thumb.Active = reach > 0.5f;
        if (!thumb.Active) return;
        var shown = 1 - reach / Along(view.Content.Size * view.Content.Scale);
        var size = Math.Clamp(length * shown, Math.Min(ShortestThumb, length), length);
        var place = (length - size) * (Position(view) - 0.5f);
        thumb.Size = Horizontal ? new Vector2(size, thumb.Height) : new Vector2(thumb.Width, size);
        thumb.Position = Node.Rect.Center + (Horizontal ? new Vector2(place, 0) : new Vector2(0, place)) - thumb.Rect.Center;
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (Node.ChildCount == 0) return;
        // A press on the thumb keeps its grab offset; a press on the track moves the thumb under the pointer.
        var thumb = Node[0];
        _grabbedAt = thumb.Rect.Contains(e.In(thumb)) ? Along(e.In(Node) - thumb.Position - thumb.Rect.Center) : 0;
        Follow(e);
    }

    public void OnDragBegin(PointerEvent e) => Follow(e);
    public void OnDrag(PointerEvent e) => Follow(e);
    public void OnDragEnd(PointerEvent e) { }

    void Follow(PointerEvent e)
    {
        if (View is not { Exists: true, Enabled: true } view) return;
        var way = Along(Node.Size - Node[0].Size);
        if (way <= 0) return;
        view.Stop();
        var position = Math.Clamp((Along(e.In(Node) - Node.Rect.Center) - _grabbedAt) / way + 0.5f, 0, 1);
        var now = view.NormalizedPosition;
        view.NormalizedPosition = Horizontal ? now with { X = position } : now with { Y = position };
    }

    float Position(ScrollView view) => Math.Clamp(Along(view.NormalizedPosition), 0, 1);
    float Along(Vector2 v) => Horizontal ? v.X : v.Y;
}
