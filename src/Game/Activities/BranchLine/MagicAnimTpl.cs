using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A charge of magic on its way to the panel of the ball.</summary>
[Pooled("CinderellaInMerge/Prefab/MagicAnimTpl", BoardOnly = true)]
public sealed class MagicAnimTpl : AnimTpl<MagicAnimTpl>
{
    public void DoShowAnim() => Recycle();
}
