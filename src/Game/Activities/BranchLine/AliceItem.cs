using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>An item on the board of the wonder garden.</summary>
[Pooled("AliceActivityCDN/Prefabs/AliceItem")]
public sealed class AliceItem : BranchLineItem
{
    protected override void RecycleCore(Action? callback)
    {
        base.RecycleCore(callback);
        ObjectPool<AliceItem>.Inst.Release(this);
    }
}
