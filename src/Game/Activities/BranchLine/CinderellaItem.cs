using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>An item on the board of the midnight ball.</summary>
[Pooled("CinderellaBallActivity/Prefabs/CinderellaItem")]
public sealed class CinderellaItem : BranchLineItem
{
    protected override void RecycleCore(Action? callback)
    {
        base.RecycleCore(callback);
        ObjectPool<CinderellaItem>.Inst.Release(this);
    }
}
