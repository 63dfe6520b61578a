using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Orders;

/// <summary>One reward of the round on the slate.</summary>
public sealed class TaskRewardTpl : UITpl
{
    MergeImage mIcon = null!;
    Label mNumTxt = null!;

    /// <param name="reward">Id and count.</param>
    public void SetData(SerializeVector2 reward)
    {
        Node.Active = true;
        Utils.SetSprite(mIcon, reward.x);
        mNumTxt.SetNumber(reward.y, "x");
    }
}
