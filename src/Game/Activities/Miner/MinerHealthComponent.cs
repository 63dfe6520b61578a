namespace Tarnmere.Game.Activities.Miner;

/// <inheritdoc cref="IMinerHealthComponent"/>
public sealed class MinerHealthComponent : MinerComponent, IMinerHealthComponent
{
    public int HealthValue { get; private set; }
    public int MaxHealthValue { get; private set; }

    public override void Init(MinerBaseObject owner)
    {
        base.Init(owner);
        HealthValue = MaxHealthValue = Math.Max(0, Data.MaxHealth);
    }

    public void OnHit(int demage)
    {
        HealthValue = Math.Max(0, HealthValue - demage);
        if (HealthValue == 0) MinerGameObject.OnDeath();
    }

    public override void Reset() => HealthValue = MaxHealthValue = 0;
}
