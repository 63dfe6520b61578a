using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A charge of magic on its way to the panel of the wonder garden.</summary>
[Pooled("AliceInMergeCDN/Prefab/AliceAnimTpl", BoardOnly = true)]
public sealed class AliceAnimTpl : AnimTpl<AliceAnimTpl>
{
    public void DoShowAnim() => Recycle();
}
