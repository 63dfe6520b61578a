using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The home button of the dig; it counts the diggers that could be bought.</summary>
public sealed class MinerGameIcon : ActivityIcon<MinerGameActivityData>
{
    protected override ActivityType Activity => ActivityType.MergeMiners;
    protected override MessageType[] CountMessages => [MessageType.DiggerMoneyChanged];

    protected override int CountOf(MinerGameActivityData data) => data.GetRedPoint();
}
