using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core;
using Tarnmere.Game.UI.Widgets.Lists;

namespace Tarnmere.Game.Activities.Common;

/// <summary>Lists what the end of an activity has paid. It grants nothing: its opener has done that.</summary>
public abstract class FinalRewardsWnd : CelebrationWnd
{
    const int Columns = 3;

    /// <summary>With more rewards the list scrolls; the half row shows that it does.</summary>
    const float MostRows = 3.5f;

    Node mReward = null!;
    InfiniteScrollView mScroll = null!;
    Template mScrollItem = null!;

    public IReadOnlyList<SerializeVector2> mRewards { get; private set; } = [];

    /// <param name="obj">The rewards as a list or an array; anything else shows an empty list.</param>
    public override void SetData(object obj) => mRewards = obj as IReadOnlyList<SerializeVector2> ?? [];

    protected override void OnInit()
    {
        base.OnInit();
        mScroll.AddClickHandler(_ => ClickClose());
        CalculateScroll();
    }

    /// <summary>Fits the band to the rows. Title and hint are anchored to its edges.</summary>
    void CalculateScroll()
    {
        var rows = (mRewards.Count + Columns - 1) / Columns;
        var shownRows = Math.Clamp(rows, 1, MostRows);
        mReward.Height = (mScroll.ItemHeight + mScroll.SpaceY) * shownRows - mScroll.SpaceY + 2 * mScroll.TopY + mReward.Height - mScroll.Node.Height;
        mScroll.Scroll.IsElastic = rows > MostRows;
        mScroll.SetData(mRewards.Count, mScrollItem, OnRefreshScrollItem, centered: true);
        mScroll.Scroll.Offset = Vector2.Zero;
    }

    void OnRefreshScrollItem(int index, Node cell, bool isNew) => cell.Get<MergePassRewardItem>()!.Refresh(mRewards[index]);
}
