using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A charge of magic on its way to the panel of the wonder garden.</summary>
public sealed class AliceAnimTpl : AnimTpl<AliceAnimTpl>
{
    public void DoShowAnim() => Recycle();
}
