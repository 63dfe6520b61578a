using Tarnmere.Engine.Animation;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Home.Story;

/// <summary>The button of a stage on offer, with its picture and price. The window reuses it for a later stage once it is bought.</summary>
public sealed class StoryItem : Component
{
    const float ScaleTime = 0.2f, WaitingScale = 0.84f;

    public Button mBuyBtn = null!;
    Image mIcon = null!;
    Node mCoin = null!, mFreeText = null!;
    Label mGoldText = null!;
    Animator mAnimator = null!;

    Action<StoryItem>? _buy;
    Tween? _scaling, _idleStart;

    /// <summary>Null before the first use.</summary>
    public StoryItemTableData? mSelfData { get; private set; }

    public bool isBuy { get; private set; }

    /// <param name="delay">Seconds until it scales in.</param>
    public void SetData(SpriteSet atlas, StoryItemTableData row, Action<StoryItem> buy, float delay)
    {
        Reset();
        (mSelfData, _buy) = (row, buy);
        mIcon.Picture = atlas.Find(row.Icon);
        mCoin.Active = mGoldText.Node.Active = row.Gold > 0;
        mFreeText.Active = row.Gold <= 0;
        mGoldText.SetNumber(row.Gold);
        (Node.Active, Node.Position, Node.Scale) = (true, new Vector2(row.Pos.x, row.Pos.y), Vector2.Zero);
        _scaling = Node.ScaleTo(1, ScaleTime).Ease(Ease.OutBack).Delay(delay);
        _idleStart = Node.After(Chance.Range(1f, 3f), () => mAnimator.Enabled = true);
    }

    public void StopIdle()
    {
        _idleStart?.Kill();
        mAnimator.Enabled = false;
    }

    /// <summary>Holds the button down: it has been tapped, and its turn comes.</summary>
    public void ShowWaiting(bool isWaiting)
    {
        if (isBuy) return;
        _scaling?.Kill();
        _scaling = Node.ScaleTo(isWaiting ? WaitingScale : 1, ScaleTime);
    }

    public void ShowBought()
    {
        isBuy = true;
        _scaling?.Kill();
        _scaling = Node.ScaleTo(0, ScaleTime).Then(() => Node.Active = false);
    }

    /// <summary>Authoring aid: copies the button's place to the clipboard, as the column <c>Pos</c> of the table has it.</summary>
    public void CopyAllPos() => Host.Backend.ClipboardText = $"{(int)MathF.Round(Node.Position.X)}={(int)MathF.Round(Node.Position.Y)}";

    protected override void OnCreate() => Own(mBuyBtn.Clicked.Listen(OnClickBuyBtn));

    void Reset()
    {
        _scaling?.Kill();
        StopIdle();
        isBuy = false;
    }

    void OnClickBuyBtn()
    {
        if (!isBuy) _buy?.Invoke(this);
    }
}
