using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A charge of magic that drifts up and then dives into the panel of the ball.</summary>
[Pooled("CinderellaInMerge/Prefab/MagicAnimTpl", BoardOnly = true)]
public sealed class MagicAnimTpl : RisingDropTpl<MagicAnimTpl>
{
    protected override ActivityType Activity => ActivityType.CinderellaBall;
}
