namespace Tarnmere.Engine.Interface;

/// <summary>Handles a press that began and ended on it without a drag.</summary>
public interface IClick
{
    void OnClick(PointerEvent e);
}
