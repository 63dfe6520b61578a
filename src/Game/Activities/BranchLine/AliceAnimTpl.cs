using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A charge of magic on its way to the panel of the wonder garden.</summary>
[Pooled("AliceInMergeCDN/Prefab/AliceAnimTpl", BoardOnly = true)]
public sealed class AliceAnimTpl : RisingDropTpl<AliceAnimTpl>
{
    protected override ActivityType Activity => ActivityType.Alice;
}
