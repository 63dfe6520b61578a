using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>The kitchen's home button, with the number of rolls left.</summary>
public sealed class KitchenOrderGameIcon : ActivityIcon<KitchenOrderActivityData>
{
    protected override ActivityType Activity => ActivityType.KitchenOrderGame;
    protected override string RedPointPath => ConstData.kKitchenOrderGameRoot;

    protected override int CountOf(KitchenOrderActivityData data) => data.RollsLeft;
}
