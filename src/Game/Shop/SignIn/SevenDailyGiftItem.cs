using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.GiftPacks;
using Tarnmere.Game.Data.Offers;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.SignIn;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Progress;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.Progress.Rewards;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Buttons;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Shop.SignIn;

/// <summary>The wide tile of the seventh day, with up to three rewards.</summary>
public sealed class SevenDailyGiftItem : SignDayTile
{
    public override float ShowGetReward(bool isDouble)
    {
        var moveSeq = Window.Node.Sequence().CallAt(0.1f, PlayCheckMark);
        Window.HideBtnAndDailyInsert(moveSeq, 0.5f, 0.3f);
        var shown = mRewards.Where(static reward => reward.Node.Active).ToList();
        foreach (var (i, reward) in shown.Index())
        {
            // The flights must bring the counters all that was granted.
            if (isDouble) reward.Show(reward.Id, reward.Count * 2);
            var copy = reward.Lift(Window.mShowRewardLayer);
            var goal = new Vector2((i - (shown.Count - 1) / 2f) * 200, 0);
            moveSeq.Insert(0, copy.Node.JumpTo(goal, 100, 1).Ease(Ease.InOutQuart)).Insert(0, copy.Node.ScaleTo(1.3f, 1).Ease(Ease.InSine));
            copy.ShowLight(moveSeq, 0.9f);
            copy.Leave(moveSeq, 1.6f, Window.mShowFishOutLayer);
        }
        return moveSeq.Duration;
    }
}
