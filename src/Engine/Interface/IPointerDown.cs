namespace Tarnmere.Engine.Interface;

/// <summary>Handles a press on its node, or on a descendant without a handler of its own.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}
