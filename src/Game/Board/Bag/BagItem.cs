using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Board.Bag;

/// <summary>An item in the open bag.</summary>
[Pooled("BagWnd/Prefabs/BagItem", BoardOnly = true)]
public sealed class BagItem : MergeItemBase
{
    const float Rise = 80, RiseScale = 1.6f, RiseTime = 0.2f, SwoopTime = 0.4f;
    const int SwoopPoints = 30;

    public int ID => MData?.ID ?? 0;

    public int SlotIndex
    {
        get => MData?.mIndexInBag ?? 0;
        set => MData?.mIndexInBag = value;
    }

    /// <summary>Rises, then swoops in a wide curve to a point of the bag board's frame.</summary>
    public void DoFlyToBag(Vector2 target, Action<BagItem> callBack)
    {
        StopMotion();
        Node.SetParent(mRoot!.selectingRoot);
        (IsAniming, TakesPointer) = (true, false);
        var start = Node.Position + new Vector2(0, Rise);
        var control = Vector2.Lerp(start, target, 0.4f) + new Vector2(600, 0);
        mMoveSeq = Node.Sequence()
            .Append(Node.MoveTo(start, RiseTime).Ease(Ease.OutSine))
            .Join(Node.ScaleTo(RiseScale, RiseTime).Ease(Ease.OutSine))
            .Append(Node.MoveAlong(GlobalFunc.Bezier2Path(SwoopPoints, start, control, target), SwoopTime).Ease(Ease.InSine))
            .Join(Node.ScaleTo(1, SwoopTime))
            .Call(() => callBack(this));
    }

    protected override void RecycleCore(Action? callback)
    {
        base.RecycleCore(callback);
        ObjectPool<BagItem>.Inst.Release(this);
    }
}
