using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data;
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

    /// <summary>Lets a counter of the player move on by the icon's share.</summary>
    protected static void Credit(AttrType attribute, int amount)
    {
        var data = MessageDataPool<AttrChangedMessageData>.Inst.Get();
        data.SetData(attribute, directRefresh: false, amount);
        MessageCenter.Inst.PublishMessage(MessageType.PlayerAttrChanged, data);
    }

    /// <summary>Tells a number that the icon brings.</summary>
    protected static void Tell(MessageType type, int amount)
    {
        var data = MessageDataPool<IntMessageData>.Inst.Get();
        data.SetData(amount);
        MessageCenter.Inst.PublishMessage(type, data);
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
