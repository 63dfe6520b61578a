using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.Common;

/// <summary>One unit of an activity's currency that drifts up from the board and dives into the side panel. It is stored already.</summary>
public abstract class RisingDropTpl<T> : AnimTpl<T> where T : RisingDropTpl<T>
{
    static readonly Vector2 offset1 = new(0, 120);

    Sequence? mAnimSeq;

    public Node mIcon = null!;
    public Graphic mNum = null!;

    protected abstract ActivityType Activity { get; }

    public override void AddListener()
    {
        base.AddListener();
        (mIcon.Scale, mNum.Color) = (new Vector2(0.2f), Color.White);
    }

    public void DoShowAnim()
    {
        mAnimSeq?.Kill();
        if (!CustomerHandler.HasSingle || CustomerHandler.Inst.GetHandlerDestTf(Activity) is not { } panel)
        {
            Recycle();
            return;
        }
        mAnimSeq = Node.Sequence()
            .Append(Node.MoveBy(offset1, 0.8f).Ease(Ease.OutSine))
            .Interval(0.1f)
            .Append(mNum.FadeTo(0, 0.2f))
            .Append(Node.MoveTo(panel.CenterIn(Node.Parent!), 0.4f).Ease(Ease.InSine))
            .Join(Node.ScaleTo(0.2f, 0.2f).Ease(Ease.InSine).Delay(0.2f))
            .Call(() => Recycle(Land));
    }

    void Land()
    {
        if (CustomerHandler.HasSingle) CustomerHandler.Inst.ShakeHandler(Activity);
    }
}
