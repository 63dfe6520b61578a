using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.SignIn;
using Tarnmere.Game.Progress.Rewards;

namespace Tarnmere.Game.Shop.SignIn;

/// <summary>A box on the long track of the sign-in. A tap shows what it holds.</summary>
public sealed class MonthGiftItem : Component
{
    const float BubbleSeconds = 5, boxLightTime = 0.2f, RiseSeconds = boxLightTime + 0.5f, RewardScale = 1.4f;

    /// <summary>Free space between the bubble and the edge of the screen.</summary>
    const float BubbleMargin = 16;

    BubbleGiftItem mBox = null!;
    Sprite mLastBox = null!, mReceivedBox = null!;
    Node skeletonLight = null!;

    /// <summary>The box that bursts open, and one reward that comes out of it.</summary>
    Template mOpening = null!, mRewardTpl = null!;

    SerializeVector2[] _rewards = [];
    Tween? bubbleSequence;
    bool _isLast;

    DailyGiftWnd Window => Node.GetAbove<DailyGiftWnd>()!;

    /// <param name="x">Its place along the track.</param>
    public void RefreshItem(MonthGiftData gift, float x, bool isLast)
    {
        _rewards = [.. gift.RewardIDCounts.Select(static r => new SerializeVector2(r.Key, r.Value))];
        _isLast = isLast;
        Node.Position = new Vector2(x, 0);
        mBox.RefreshItem(gift.Received ? mReceivedBox : isLast ? mLastBox : null, _rewards, gift.Received ? -1 : gift.Day, NativeIcon: true);
    }

    /// <summary>Plays the claim animation and returns its length in seconds.</summary>
    public float ShowGetReward()
    {
        var layer = Window.mShowRewardLayer;
        var moveSeq = Window.Node.Sequence().Insert(0, skeletonLight.ScaleTo(1, boxLightTime));
        var cloneIcon = mBox.mIcon.Node.CopyLook(layer);
        var opening = mOpening.Create<RigView>(layer);
        opening.Node.Active = false;
        moveSeq.CallAt(boxLightTime, () => mBox.RefreshItem(mReceivedBox, _rewards, NativeIcon: true))
            .Insert(boxLightTime, cloneIcon.JumpTo(new Vector2(0, -38), 5, RiseSeconds).Ease(Ease.OutSine))
            .Insert(boxLightTime, cloneIcon.ScaleTo(3, RiseSeconds).Ease(Ease.OutSine))
            .CallAt(RiseSeconds, () =>
            {
                opening.Node.Active = true;
                opening.Play(_isLast ? "burst" : "play", ended: () => opening.Node.Active = false);
            })
            .CallAt(boxLightTime + RiseSeconds, () => cloneIcon.Active = false);
        foreach (var (i, reward) in _rewards.Index()) PlaySingle(moveSeq, reward, (i + 1) * (768 / (_rewards.Length + 1)) - 384);
        return moveSeq.Duration;
    }

    protected override void OnCreate() => Own(mBox.mRewardBtn.Clicked.Listen(ClickItem));

    void PlaySingle(Sequence moveSeq, SerializeVector2 reward, float x)
    {
        var view = mRewardTpl.Create<SignReward>(Window.mShowRewardLayer);
        view.Show(reward.x, reward.y);
        view.Node.Scale = Vector2.Zero;
        var moving = new RewardCopy(view, view.Node);
        moving.ShowLight(moveSeq, 1);
        moveSeq.Insert(1, view.Node.MoveTo(new Vector2(x, 0), 0.5f).Ease(Ease.OutBack)).Insert(1, view.Node.ScaleTo(RewardScale, 0.5f).Ease(Ease.OutBack));
        moving.Leave(moveSeq, 3, Window.mShowFishOutLayer);
        if (view.IsAttribute) moveSeq.Interval(0.6f);
    }

    /// <summary>The box opens its bubble itself, and any other press closes it.</summary>
    void ClickItem()
    {
        var (center, room) = (Node.CenterIn(Window.Node).X, (Window.Node.Width - mBox.mBubbleContent.Width) / 2 - BubbleMargin);
        var shift = Math.Clamp(center, -room, room) - center;
        Utils.SetLocalPosX(mBox.mBubble, shift);
        Utils.SetLocalPosX(mBox.mArrow, -shift);
        bubbleSequence?.Kill();
        bubbleSequence = Node.Sequence().Interval(BubbleSeconds).Append(mBox.mBubbleContent.ScaleTo(0, 0.2f).Ease(Ease.InBack)).Call(mBox.Hide);
    }
}
