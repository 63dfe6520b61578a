using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Progress.Rewards;

namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>A row of the money track: one level with its prizes.</summary>
public sealed class MonopolyPassItem : Component
{
    const float WonOpacity = 0.55f;

    readonly List<RewardNormalIcon> mNormaltpls = [];
    Template mRewardPrefab = null!;
    Group mRewardContent = null!;
    Button mRewardBtn = null!;
    Label mLevelText = null!;
    Image LevelImg = null!;
    Node mGetTips = null!, mLock = null!, mLight = null!;
    Sequence? mTween;
    bool levelEnough;

    public Sprite? mBlueSp, mGreenSp;
    public Color mBlueInk, mGreenInk;
    public Group mBubble = null!;
    public Label mBubbleText = null!;

    /// <param name="playerLevel">Levels completed.</param>
    public void SetData(SerializeVector2[] rewards, bool isInit, MonopolyPassWnd parent, int level, int playerLevel)
    {
        if (isInit)
        {
            Own(parent.clickAction.Listen(ResetBubble));
            Own(mRewardBtn.Clicked.Listen(ShowBubble));
        }
        levelEnough = playerLevel >= level;
        ResetBubble();
        ShowRewards(rewards);
        mLevelText.SetNumber(level);
        (LevelImg.Picture, mLevelText.OutlineColor) = levelEnough ? (mGreenSp, mGreenInk) : (mBlueSp, mBlueInk);
        (mGetTips.Active, mLight.Active, mLock.Active) = (levelEnough, level == playerLevel + 1, level > playerLevel + 1);
    }

    void ShowRewards(SerializeVector2[] rewards)
    {
        while (mNormaltpls.Count < rewards.Length)
        {
            var tile = mRewardPrefab.Create<RewardNormalIcon>(mRewardContent.Node);
            Own(tile.Node.Get<Button>()!.Clicked.Listen(() => OpenDetailUI(tile.mData.x)));
            mNormaltpls.Add(tile);
        }
        for (var i = 0; i < mNormaltpls.Count; i++)
        {
            mNormaltpls[i].Node.Active = i < rewards.Length;
            if (i < rewards.Length) mNormaltpls[i].SetData(rewards[i]);
        }
        mRewardContent.Opacity = levelEnough ? WonOpacity : 1;
    }

    void OpenDetailUI(int id)
    {
        if (id <= ConstData.kAttrMaxID) ShowBubble();
        else RewardNormalIcon.OpenDetailUI(id);
    }

    void ShowBubble()
    {
        mBubbleText.Key = levelEnough ? "MergePass_41" : "MergePass_40";
        ResetBubble();
        var bubble = mBubble.Node;
        mTween = Node.Sequence()
            .Append(bubble.ScaleTo(1.08f, 0.288f).Ease(Ease.InSine)).Join(mBubble.FadeTo(1, 0.288f).Ease(Ease.InSine))
            .Append(bubble.ScaleTo(0.94f, 0.08f))
            .Append(bubble.ScaleTo(1, 0.08f))
            .Interval(3)
            .Append(bubble.ScaleTo(0, 0.32f).Ease(Ease.InBack));
    }

    void ResetBubble()
    {
        mTween?.Kill();
        (mBubble.Node.Scale, mBubble.Opacity) = (Vector2.Zero, 0);
    }
}
