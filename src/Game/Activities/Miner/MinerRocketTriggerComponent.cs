using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The trigger of a barrel: when it breaks, it sends a rocket to each side.</summary>
public sealed class MinerRocketTriggerComponent : MinerTriggerComponent
{
    const int RocketId = 1090101;

    MinerBaseObject? leftRocket, rightRocket;

    public override void OnDeath()
    {
        base.OnDeath();
        Effects.PlaySound(ConstData.kSoundPath_Rocket);
        GenerateRocket();
    }

    public override void Reset()
    {
        base.Reset();
        leftRocket?.Node.Destroy();
        rightRocket?.Node.Destroy();
        leftRocket = rightRocket = null;
    }

    void GenerateRocket()
    {
        if (!TableManager.Inst.TryGetMinerObjTableData(RocketId, out var row)) return;
        leftRocket = Launch(nameof(leftRocket), row, -Vector2.UnitX);
        rightRocket = Launch(nameof(rightRocket), row, Vector2.UnitX);
    }

    MinerBaseObject Launch(string name, MinerObjTableData row, Vector2 direction)
    {
        var rocket = new Node(name, Node) { Size = Node.Size, AnchoredPosition = Vector2.Zero }.Add<MinerBaseObject>();
        rocket.Initialized(row, null);
        rocket.StartMove(direction);
        return rocket;
    }
}
