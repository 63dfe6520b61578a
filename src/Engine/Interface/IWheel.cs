namespace Tarnmere.Engine.Interface;

/// <summary>Handles the mouse wheel.</summary>
public interface IWheel
{
    /// <summary>Steps of the wheel, up is positive. False leaves them to the next handler above.</summary>
    bool OnWheel(float steps, PointerEvent e);
}
