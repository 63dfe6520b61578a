using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>One reward under the name of the recipe.</summary>
public sealed class KitchenOrderRewardItem : Component
{
    MergeImage mIcon = null!;
    Label mNum = null!;

    public SerializeVector2 mInfo { get; private set; }

    public void Bind(SerializeVector2 reward)
    {
        mInfo = reward;
        Utils.SetSprite(mIcon, reward.x);
        mNum.SetNumber(reward.y);
    }
}
