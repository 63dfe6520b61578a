namespace Tarnmere.Game.Activities.Miner;

/// <summary>The fall of a shovel.</summary>
public interface IMinerPinballComponent : IMinerMoveComponent
{
    bool HadBounce { get; }

    /// <summary>In physics units a second.</summary>
    Vector2 Velocity { get; }

    void Bounce(Vector2 direction, float speed);

    /// <summary>It has smashed through a block and falls on.</summary>
    void Throuth();
}
