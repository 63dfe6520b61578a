using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>A charge of magic that drifts up and then dives into the panel of the ball.</summary>
[Pooled("CinderellaInMerge/Prefab/MagicAnimTpl", BoardOnly = true)]
public sealed class MagicAnimTpl : AnimTpl<MagicAnimTpl>
{
    static readonly Vector2 offset1 = new(0, 120);

    Sequence? mAnimSeq;

    public Node mIcon = null!;
    public Graphic mNum = null!;

    public override void AddListener()
    {
        base.AddListener();
        (mIcon.Scale, mNum.Color) = (new Vector2(0.2f), Color.White);
    }

    public void DoShowAnim()
    {
        mAnimSeq?.Kill();
        if (FlightTargets.ShownPlaceOf(FlightGoal.BallMagic) is not { } panel)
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
            .Call(() => Recycle(static () => FlightTargets.Land(FlightGoal.BallMagic, new Landing(0, 1, IsFirst: true))));
    }
}
