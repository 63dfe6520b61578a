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
