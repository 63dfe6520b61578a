using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Miner;

/// <inheritdoc cref="IMinerPinballComponent"/>
public sealed class MinerPinballComponent : MinerMoveComponent, IMinerPinballComponent
{
    public const float MaxSpeed = 15;

    /// <summary>Narrow, so that it touches its own column only.</summary>
    const float ColliderWidth = 10;

    public bool HadBounce { get; private set; }
    public Vector2 Velocity => Body.Velocity;

    protected override Vector2 ColliderSize => new(ColliderWidth, Node.Height);

    /// <summary>Lets go of the shovel. Gravity does the rest, so the arguments are unused.</summary>
    public override void StartMove(Vector2 direction, float speed)
    {
        if (!MinerGameObject.isDeath) Body.GravityScale = Data.Speed * ConstData.kMinerShovelSpeed;
    }

    public void Bounce(Vector2 direction, float speed)
    {
        if (MinerGameObject.isDeath) return;
        Effects.PlayBlow(ConstData.kSoundPath_ShovelCollision);
        HadBounce = true;
        Body.Velocity = direction * speed * ConstData.kMinerShovelForce;
    }

    public void Throuth() => Effects.PlayBlow(ConstData.kSoundPath_ShovelDropped);

    public override void OnDeath()
    {
        base.OnDeath();
        Effects.PlayBlow(ConstData.kSoundPath_ShovelBroken);
        Collider.Enabled = false;
    }

    protected override void OnFixedStep()
    {
        if (Velocity.Length() > MaxSpeed) Body.Velocity = Vector2.Normalize(Velocity) * MaxSpeed;
    }
}
