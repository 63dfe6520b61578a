using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>Spatulas on their way to the kitchen.</summary>
[Pooled("KitchenOrderInMergeCDN/Prefab/SpatulaAnimTpl", BoardOnly = true)]
public sealed class SpatulaAnimTpl : AnimTpl<SpatulaAnimTpl>
{
    /// <param name="onAnimOver">Called when the icon has arrived.</param>
    public void DoKitchenOrderAnim(Node destTf, Action<SpatulaAnimTpl>? onAnimOver, Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool isfirst)
    {
        MessageCenter.Inst.PublishMessage(MessageType.KitchenOrderSpalutorChange, addNum);
        onAnimOver?.Invoke(this);
        Recycle();
    }
}
