using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The level flight of a rocket. It is invisible; the barrel's rig shows it.</summary>
public sealed class MinerRocketMoveComponent : MinerMoveComponent
{
    const float Band = 100;

    protected override Vector2 ColliderSize => new(Node.Width, Band);

    public override void StartMove(Vector2 direction, float speed) => Body.Velocity = direction * speed * ConstData.kMinerRocketSpeed;
}
