namespace Tarnmere.Game.Activities.Miner;

/// <summary>The base of the mine's components.</summary>
public abstract class MinerComponent : Component, IMinerComponent
{
    public MinerBaseObject MinerGameObject { get; private set; } = null!;

    protected IMinerDataComponent Data => MinerGameObject.GetMinerComponent<IMinerDataComponent>()!;

    protected MinerEffects Effects => field ??= Node.GetAbove<MinerEffects>()!;

    public virtual void Init(MinerBaseObject owner) => MinerGameObject = owner;
    public virtual void OnDeath() { }
    public virtual void Reset() { }
}
