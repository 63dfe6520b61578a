namespace Tarnmere.Engine.Interface;

/// <summary>Handles the end of a press that began on it, wherever that end is.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}
