using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.Home;

/// <summary>The home button of the shown aquarium's story, with its progress.</summary>
public sealed class StoryIcon : Component
{
    /// <summary>Finished task rounds from which the player may open the story.</summary>
    public const int FirstRound = 4;

    public Button mStoryBtn = null!;
    public Node mRedPoint = null!;

    RigView mLock = null!;
    Node mProgressBg = null!;
    Image mProgressFill = null!;
    Label mProgressText = null!;
    Action? _callback;
    bool showStory;

    public void AddListener(Action callback) => _callback = callback;

    public void RefreshStory()
    {
        var player = PlayerDataManager.Inst;
        player.AquariumStoryCompleteNum(out var completed, out var total);
        Node.Active = player.GetHighestTaskRound() >= FirstRound;
        showStory = mProgressBg.Active = total > 0;
        mLock.Node.Active = !showStory;
        mRedPoint.Active = showStory && player.CanBuyStory();
        mProgressFill.Fill = showStory ? (float)completed / total : 0;
        mProgressText.Text = $"{completed}/{total}";
    }

    public void OnClick()
    {
        if (showStory)
        {
            _callback?.Invoke();
            return;
        }
        mLock.Play("unlocked");
        GlobalFunc.PrintToBoard("CoomingSoon", new Vector2(0, -Host.Canvas.Size.Y / 3));
    }

    protected override void OnCreate() => Own(mStoryBtn.Clicked.Listen(OnClick));
}
