namespace Tarnmere.Game.Activities.Miner;

/// <summary>The hit points of a thing in the mine.</summary>
public interface IMinerHealthComponent : IMinerComponent
{
    int HealthValue { get; }
    int MaxHealthValue { get; }

    void OnHit(int demage);
}
