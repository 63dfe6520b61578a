namespace Tarnmere.Game.Activities.Miner;

/// <summary>What a thing in the mine can take before it breaks.</summary>
public interface IMinerHealthComponent : IMinerComponent
{
    int HealthValue { get; }
    int MaxHealthValue { get; }

    void OnHit(int demage);
}
