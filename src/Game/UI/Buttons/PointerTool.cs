namespace Tarnmere.Game.UI.Buttons;

/// <summary>Raises events for clicks and drags on its node.</summary>
public sealed class PointerTool : Component, IClick, IDrag
{
    Action<PointerEvent>? pointerClickCallback, dragCallback;

    public void AddClickCallback(Action<PointerEvent> callback) => pointerClickCallback += callback;
    public void RemoveClickCallback(Action<PointerEvent> callback) => pointerClickCallback -= callback;
    public void AddDragCallback(Action<PointerEvent> callback) => dragCallback += callback;
    public void RemoveDragCallback(Action<PointerEvent> callback) => dragCallback -= callback;

    public void OnClick(PointerEvent e) => pointerClickCallback?.Invoke(e);
    public void OnDragBegin(PointerEvent e) { }
    public void OnDrag(PointerEvent e) => dragCallback?.Invoke(e);
    public void OnDragEnd(PointerEvent e) { }
}
