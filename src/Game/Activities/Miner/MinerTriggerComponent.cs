using Tarnmere.Engine.Physics;

namespace Tarnmere.Game.Activities.Miner;

/// <inheritdoc cref="IMinerTriggerComponent"/>
public class MinerTriggerComponent : MinerComponent, IMinerTriggerComponent
{
    BoxCollider? _collider;

    public override void Init(MinerBaseObject owner)
    {
        base.Init(owner);
        if (_collider == null)
        {
            _collider = Node.Add<BoxCollider>();
            // Never unsubscribed: collider and listener share their node.
            _collider.Entered.Listen(OnEntered);
        }
        _collider.Size = new Vector2(Data.Width, Data.Height);
        _collider.Offset = new Vector2(Data.Width / 2, -Data.Height / 2);
        _collider.Enabled = true;
    }

    /// <summary>The owner is hit first: a block that breaks does not hurt the shovel.</summary>
    public void OnMinerTriggerEnter(MinerBaseObject enterObj)
    {
        MinerGameObject.OnImpact(enterObj);
        enterObj.OnImpact(MinerGameObject);
    }

    /// <summary>The opened gift still stops the shovels that come after.</summary>
    public override void OnDeath() => _collider?.Enabled = Data.Type == MinerType.EndGift;

    public override void Reset() => _collider?.Enabled = false;

    void OnEntered(BoxCollider other)
    {
        if (other.Node.Get<MinerBaseObject>() is { } entity) OnMinerTriggerEnter(entity);
    }
}
