using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>A thing in the mine: a block, a shovel, a chest. Its kind decides which components it has.</summary>
/// <remarks>Its node carries a collider, so effects scale and move its children, never the node itself.</remarks>
public class MinerBaseObject : Component, IMessage
{
    /// <summary>By interface, in the order in which they were added.</summary>
    readonly OrderedDictionary<Type, IMinerComponent> minerComponents = [];

    MinerObjTableData? mSelfData;

    /// <summary>Also true before it is first initialised.</summary>
    public bool isDeath { get; private set; } = true;

    public MinerType Kind => (MinerType)(mSelfData?.Type ?? -1);

    /// <summary>0 at full health, 4 when broken.</summary>
    public int DamageStage => Health is { MaxHealthValue: > 0 } health ? (int)((1 - (float)health.HealthValue / health.MaxHealthValue) * 4) : 0;

    IMinerDataComponent? Data => GetMinerComponent<IMinerDataComponent>();
    IMinerHealthComponent? Health => GetMinerComponent<IMinerHealthComponent>();

    public T? GetMinerComponent<T>() where T : class, IMinerComponent => minerComponents.TryGetValue(typeof(T), out var found) ? found as T : null;

    /// <summary>Null when its kind has no such component.</summary>
    public T? GetOrAddMinerComponent<T>() where T : class, IMinerComponent => GetMinerComponent<T>() ?? NewMinerComponent(typeof(T)) as T;

    /// <summary>Initialises it from a table row.</summary>
    /// <param name="levelData">The layer in which it lies; null for shovels and rockets.</param>
    public virtual void Initialized(MinerObjTableData data, MinerLevelTableData? levelData)
    {
        (isDeath, mSelfData) = (false, data);
        GetOrAddMinerComponent<IMinerDataComponent>()!.Init(data, levelData);
        Node.Name = $"block_{Kind}";
        if (Kind == MinerType.Shovel)
        {
            GetOrAddMinerComponent<IMinerHealthComponent>();
            GetOrAddMinerComponent<IMinerPinballComponent>();
            GetOrAddMinerComponent<IMinerStateComponent>();
        }
        else if (Kind == MinerType.Rocket)
        {
            GetOrAddMinerComponent<IMinerRectComponent>();
            GetOrAddMinerComponent<IMinerMoveComponent>();
        }
        else if (Enum.IsDefined(Kind))
        {
            GetOrAddMinerComponent<IMinerHealthComponent>();
            GetOrAddMinerComponent<IMinerRectComponent>();
            GetOrAddMinerComponent<IMinerTriggerComponent>();
            GetOrAddMinerComponent<IMinerStateComponent>();
        }
    }

    /// <summary>A contact with another thing.</summary>
    public void OnImpact(MinerBaseObject obj)
    {
        if (isDeath || obj.Data is not { } other) return;
        if (Kind == MinerType.Shovel) Strike(obj, other);
        else OnHit(other.Attack);
        if (GetMinerComponent<IMinerStateComponent>() is not { } state) return;
        state.CheckStateChanged();
        state.OnImpact(obj.Node.WorldPosition);
    }

    public void OnHit(int demage) => Health?.OnHit(demage);

    public void OnDeath()
    {
        if (isDeath) return;
        isDeath = true;
        foreach (var (_, component) in minerComponents) component.OnDeath();
    }

    /// <summary>Places its upper left corner, <paramref name="space"/> below the point.</summary>
    public void SetPos(float x, float y, float space) => GetMinerComponent<IMinerRectComponent>()?.SetRect(new Vector2(x, y), space);

    /// <summary>Lets a shovel fall.</summary>
    public void GameStart() => GetMinerComponent<IMinerPinballComponent>()?.StartMove(-Vector2.UnitY, Data!.Speed);

    /// <summary>Launches a rocket.</summary>
    public void StartMove(Vector2 direction) => GetMinerComponent<IMinerMoveComponent>()?.StartMove(direction, Data!.Speed);

    /// <summary>Ends this use. A pooled block keeps its components for the next one; a digger loses them.</summary>
    public void Reset()
    {
        foreach (var (_, component) in minerComponents) component.Reset();
        foreach (var component in minerComponents.Values.Cast<Component>())
        {
            component.Enabled = false;
            if (Kind == MinerType.Shovel) component.Remove();
        }
        minerComponents.Clear();
    }

    public virtual void OnReceive(MessageType type, MessageData? data)
    {
        if (type == MessageType.ResetMinerBlock) Reset();
    }

    protected override void OnCreate() => Own(MessageCenter.Inst.Listen(this, MessageType.ResetMinerBlock));

    /// <summary>What becomes of a shovel that has just hit something.</summary>
    void Strike(MinerBaseObject target, IMinerDataComponent block)
    {
        var (self, pinball) = (Data!, GetMinerComponent<IMinerPinballComponent>()!);
        if (block.Type == MinerType.EndGift) OnDeath();
        else if (block.CanThrough != 0 && self.Attack >= block.MaxHealth) pinball.Throuth();
        else
        {
            if (target.Health is { HealthValue: > 0 } && block.Type is MinerType.Block or MinerType.Boss) OnHit(block.Attack);
            pinball.Bounce(Vector2.UnitY, self.Speed);
        }
    }

    IMinerComponent? NewMinerComponent(Type aspect)
    {
        MinerComponent? component = aspect.Name switch
        {
            nameof(IMinerDataComponent) => Take<MinerDataComponent>(),
            nameof(IMinerHealthComponent) => Take<MinerHealthComponent>(),
            nameof(IMinerMoveComponent) when Kind == MinerType.Rocket => Take<MinerRocketMoveComponent>(),
            nameof(IMinerPinballComponent) => Take<MinerPinballComponent>(),
            nameof(IMinerTriggerComponent) => Kind == MinerType.RocketBlock ? Take<MinerRocketTriggerComponent>() : Take<MinerTriggerComponent>(),
            nameof(IMinerRectComponent) => Take<MinerRectComponent>(),
            nameof(IMinerStateComponent) => TakeState(),
            _ => null,
        };
        if (component == null) return null;
        minerComponents[aspect] = component;
        component.Enabled = true;
        component.Init(this);
        return component;
    }

    MinerComponent? TakeState() => Kind switch
    {
        MinerType.Shovel => Take<MinerShovelStateComponent>(),
        MinerType.Block => Take<MinerBlockStateComponent>(),
        MinerType.RocketBlock => Take<MinerRocketBlockStateComponent>(),
        MinerType.EndGift => Take<MinerEndGiftStateComponent>(),
        MinerType.Boss => Take<MinerBossStateComponent>(),
        MinerType.Chest or MinerType.Gold or MinerType.Dimond or MinerType.Energy or MinerType.MinerCurrency => Take<MinerCurrencyStateComponent>(),
        _ => null,
    };

    /// <summary>The component of exactly this class from an earlier use, or a new one.</summary>
    T Take<T>() where T : MinerComponent, new() => (T?)Node.Components.FirstOrDefault(static c => c.Exists && c.GetType() == typeof(T)) ?? Node.Add<T>();
}
