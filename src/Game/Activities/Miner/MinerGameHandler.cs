using Tarnmere.Game.Activities.Common;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The side panel of the dig; it counts the diggers that could be bought.</summary>
public sealed class MinerGameHandler : ActivityPanel<MinerGameActivityData>
{
    protected override MessageType[] CountMessages => [MessageType.DiggerMoneyChanged];

    protected override int CountOf(MinerGameActivityData data) => data.GetRedPoint();
}
