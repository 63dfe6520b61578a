using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Orders;

/// <summary>The speech bubble over an order that shows an ingredient of it.</summary>
[Pooled("AboutMerge/Prefabs/OrderTipTpl", BoardOnly = true)]
public sealed class OrderTipTpl : UITpl
{
    MergeImage mIcon = null!;

    public void SetData(int info) => Utils.SetSprite(mIcon, info);

    public override void RemoveListener()
    {
        Utils.UnLoadSprite(mIcon);
        base.RemoveListener();
    }

    public override void Recycle(Action? callback)
    {
        base.Recycle(callback);
        ObjectPool<OrderTipTpl>.Inst.Release(this);
    }
}
