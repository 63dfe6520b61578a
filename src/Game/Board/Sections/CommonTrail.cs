using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Board.Sections;

/// <summary>The light that flies from a find button to an item.</summary>
[Pooled("Common/CommonTrail/CommonTrail")]
public sealed class CommonTrail : UITpl
{
    public override void Recycle(Action? callback)
    {
        base.Recycle(callback);
        ObjectPool<CommonTrail>.Inst.Release(this);
    }
}
