using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Data;
using Tarnmere.Game.Progress.Rewards;

namespace Tarnmere.Game.Home.Story;

/// <summary>The story's progress bar with the number of bought stages and the three milestone boxes.</summary>
public sealed class StoryProgressPanel : Component
{
    /// <summary>Further right, the bubble of a box would leave the screen.</summary>
    const float RightmostBubble = 200;

    static readonly Vector2 TickPlace = new(16.7f, -24.8f), TickSize = new(54, 45);

    public Label mNumText = null!;
    Node mMedal = null!, mTrack = null!;
    Image mFill = null!;
    Template mGiftTemplate = null!;
    Sprite mNormalGift = null!, mSpecialGift = null!, mCompleteSp = null!;

    readonly List<BubbleGiftItem> _boxes = [];

    public IReadOnlyList<BubbleGiftItem> Boxes => _boxes;

    public void SetGroupGift(AquariumStory story)
    {
        for (var milestone = 1; milestone <= AquariumStory.Milestones; milestone++)
        {
            var stages = story.StagesFor(milestone);
            var x = mTrack.Width * ((float)stages / story.Stages.Count - 0.5f);
            var box = mGiftTemplate.Create<BubbleGiftItem>(mTrack);
            var picture = milestone == AquariumStory.Milestones ? mSpecialGift : mNormalGift;
            (box.Node.Position, box.Node.Size) = (new Vector2(x, 0), picture.Size);
            box.RefreshItem(picture, story.RewardsOf(milestone), stages, offSetX: Math.Min(0, RightmostBubble - x));
            _boxes.Add(box);
        }
        ShowPaid();
    }

    /// <summary>Ticks the boxes whose milestones have been paid.</summary>
    public void ShowPaid()
    {
        foreach (var box in _boxes.Take(PlayerDataManager.Inst.GetStoryRewardStage()))
        {
            box.SetSecondSprite(mCompleteSp, TickPlace, TickSize);
            box.mNumText.Node.Active = false;
        }
    }

    /// <param name="seconds">0 sets the bar at once.</param>
    public void SetProgress(AquariumStory story, float seconds = 0)
    {
        var part = (float)story.BoughtCount / story.Stages.Count;
        mNumText.SetNumber(story.BoughtCount);
        mFill.KillTweens();
        if (seconds <= 0)
        {
            mFill.Fill = part;
            return;
        }
        mFill.FillTo(part, seconds);
        mMedal.PunchScale(0.25f, 0.4f);
    }
}
