namespace Tarnmere.Engine.Interface;

/// <summary>
/// Can be dragged, or scrolls. A dragged thing follows the pointer in <see cref="Component.OnDragStep"/>, which runs every frame, moved or not.
/// </summary>
public interface IDrag
{
    /// <summary>
    /// A press began on it or below it. A list that is still gliding stops and returns true: that consumes the press,
    /// and no button under the finger receives it.
    /// </summary>
    bool OnDragPossible(PointerEvent e) => false;

    /// <summary>False leaves the drag to the next handler above, if there is one that wants it.</summary>
    bool TakesDrag(PointerEvent e) => true;

    void OnDragBegin(PointerEvent e);

    /// <summary>The pointer has moved.</summary>
    void OnDrag(PointerEvent e) { }

    void OnDragEnd(PointerEvent e);
}
