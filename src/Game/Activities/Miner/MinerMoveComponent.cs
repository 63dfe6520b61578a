using Tarnmere.Engine.Physics;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The body and the collider of a thing that moves through the mine.</summary>
public abstract class MinerMoveComponent : MinerComponent, IMinerMoveComponent
{
    protected Body Body { get; private set; } = null!;
    protected BoxCollider Collider { get; private set; } = null!;

    protected abstract Vector2 ColliderSize { get; }

    public override void Init(MinerBaseObject owner)
    {
        base.Init(owner);
        Body = Node.Add<Body>();
        Collider = Node.Add(new BoxCollider { Size = ColliderSize });
    }

    public abstract void StartMove(Vector2 direction, float speed);

    public void StopMove() => (Body.Velocity, Body.GravityScale) = (Vector2.Zero, 0);

    public override void OnDeath() => StopMove();

    public override void Reset()
    {
        // At once: the owner is put elsewhere in this frame.
        Body.Enabled = Collider.Enabled = false;
        Body.Remove();
        Collider.Remove();
    }
}
