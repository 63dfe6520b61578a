namespace Tarnmere.Game.Activities.Miner;

/// <summary>The look and the sound of a thing in the mine. Both methods are called after every contact.</summary>
public interface IMinerStateComponent : IMinerComponent
{
    void CheckStateChanged();

    /// <param name="position">Where the other thing is, on the canvas.</param>
    void OnImpact(Vector2 position);
}
