namespace Tarnmere.Engine.Interface;

/// <summary>Hears of a press on its node or on something below it that does not hear of it itself.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}
