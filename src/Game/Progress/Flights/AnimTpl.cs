using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>
/// Something that shows what the player has just been given. While one of them is on its way the scene does not change.
/// </summary>
public abstract class AnimTpl : UITpl
{
    public override void AddListener()
    {
        base.AddListener();
        UIManager.Inst.AddAnimTpl(this);
    }

    public override void RemoveListener()
    {
        if (UIManager.IsBuilt) UIManager.Inst.RemoveAnimTpl(this);
        base.RemoveListener();
    }
}

/// <summary>The same with its pool, to which it goes back when it has landed.</summary>
public abstract class AnimTpl<T> : AnimTpl where T : AnimTpl<T>
{
    public override void Recycle(Action? callback = null)
    {
        base.Recycle(callback);
        GiveBack();
        callback?.Invoke();
    }

    protected virtual void GiveBack() => ObjectPool<T>.Inst.Release((T)this);
}
