using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Progress.Effects;

/// <summary>Base of the short, pooled rig effects: landing bursts and highlights.</summary>
public abstract class BaseSpineEff<T> : UITpl where T : BaseSpineEff<T>
{
    public RigView mSpine = null!;

    public override void AddListener()
    {
        base.AddListener();
        mSpine.Enabled = true;
    }

    /// <summary>Hides the effect and leaves it with its owner.</summary>
    public virtual void Stop() => Node.Active = false;

    /// <summary>Returns the effect to its pool.</summary>
    public virtual void Recycle()
    {
        mSpine.Enabled = false;
        ObjectPool<T>.Inst.Release((T)this);
    }
}
