namespace Tarnmere.Game.Activities.Miner;

/// <summary>Moves its owner under physics.</summary>
public interface IMinerMoveComponent : IMinerComponent
{
    void StartMove(Vector2 direction, float speed);
    void StopMove();
}
