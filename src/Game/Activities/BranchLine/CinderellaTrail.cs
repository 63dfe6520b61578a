using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The glitter behind a flying item of either side board.</summary>
[Pooled("ActivityCommon/Prefabs/CinderellaTrail")]
public sealed class CinderellaTrail : UITpl
{
    const float FadeSeconds = 0.2f;

    /// <summary>Lets the glitter run out, then calls back and returns to the pool.</summary>
    public override void Recycle(Action? callback) => Node.After(FadeSeconds, () =>
    {
        callback?.Invoke();
        RecycleNow();
    });

    public void RecycleNow()
    {
        base.Recycle(null);
        ObjectPool<CinderellaTrail>.Inst.Release(this);
    }
}
