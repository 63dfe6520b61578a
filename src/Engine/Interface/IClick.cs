namespace Tarnmere.Engine.Interface;

/// <summary>Handles a press that began and ended on it without a drag.</summary>
public interface IClick
{
    void OnClick(PointerEvent e);

    /// <summary>The pressed pointer has left it (false) or come back. Released elsewhere, it does not click.</summary>
    void OnPointerOver(bool isOver) { }
}
