using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Common;

/// <summary>A small label that pops up with the minutes and seconds that are left.</summary>
public sealed class LeftTimeTip : Component
{
    Sequence? mShowSeq;

    public Label mTimeTxt = null!;

    public void SetCD(float seconds) => mTimeTxt.Text = GlobalFunc.ToShortTimeStr(seconds);

    public void DoShowAnim()
    {
        mShowSeq?.Kill();
        Node.Scale = new Vector2(1, 0);
        mShowSeq = Node.Sequence().Append(Node.ScaleYTo(1, 0.2f).Ease(Ease.OutBack));
    }
}
