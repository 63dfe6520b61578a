namespace Tarnmere.Engine.Interface;

/// <summary>Looks different on a button that is not available: the ink of its text.</summary>
public interface IShowsAvailability
{
    void ShowAvailable(bool isAvailable);
}
