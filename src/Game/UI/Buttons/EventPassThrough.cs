namespace Tarnmere.Game.UI.Buttons;

/// <summary>Forwards pointer events to the node behind it, and consumes those that it does not forward.</summary>
public sealed class EventPassThrough : Component, IClick, IPointerDown, IPointerUp, IDrag
{
    readonly List<Graphic> _hits = [];

    // The target of a press or drag also gets its end, wherever the pointer is by then.
    Node? _pressed, _dragged;

    /// <summary>Forwards presses and clicks.</summary>
    public bool passThroughClick;

    /// <summary>Forwards drags.</summary>
    public bool passThroughDrag = true;

    public void OnPointerDown(PointerEvent e)
    {
        _pressed = passThroughClick ? Behind(e) : null;
        Send<IPointerDown>(_pressed, h => h.OnPointerDown(e));
    }

    public void OnPointerUp(PointerEvent e) => Send<IPointerUp>(_pressed, h => h.OnPointerUp(e));

    public void OnClick(PointerEvent e)
    {
        if (passThroughClick) Send<IClick>(Behind(e), h => h.OnClick(e));
    }

    public void OnDragBegin(PointerEvent e)
    {
        _dragged = passThroughDrag ? Behind(e) : null;
        Send<IDrag>(_dragged, h => h.OnDragBegin(e));
    }

    public void OnDrag(PointerEvent e) => Send<IDrag>(_dragged, h => h.OnDrag(e));
    public void OnDragEnd(PointerEvent e) => Send<IDrag>(_dragged, h => h.OnDragEnd(e));

    Node? Behind(PointerEvent e)
    {
        _hits.Clear();
        Pointer.CollectHits(e.Position, _hits);
        return _hits.Find(h => h.Node != Node)?.Node;
    }

    static void Send<T>(Node? to, Action<T> call)
    {
        if (to is not { InScene: true }) return;
        foreach (var component in to.Components.ToArray())
            if (component is T handler && component.IsRunning) call(handler);
    }
}
