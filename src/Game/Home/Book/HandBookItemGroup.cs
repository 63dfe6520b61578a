using RedPoint;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.UI.Widgets.Lists;

namespace Tarnmere.Game.Home.Book;

/// <summary>One group on a page of the book: its title over a grid of cells, which it reuses for the next group.</summary>
public sealed class HandBookItemGroup : VariableinfiniteScrollItem
{
    const float AllTakenDelay = 1;

    Label mTitle = null!;
    Node mTitleArea = null!;
    Grid mGrid = null!;
    Template mItemTemplate = null!;

    /// <summary>Opening gifts play here, in front of all cells.</summary>
    Node mSpineContent = null!;

    readonly List<HandBookItem> _cells = [];
    Action? mNoRewardCallback;
    Sequence? _allTaken;
    string _redPointPath = "";
    bool hasReward;

    /// <param name="noRewardLeft">Called a moment after the last gift of the group has been taken.</param>
    public void RefreshGroup(ItemInfoDataBookGroup group, SpriteSet atlas, Action noRewardLeft)
    {
        StopListening();
        (mNoRewardCallback, mTitle.Key) = (noRewardLeft, group.TitleInBook);
        var items = group.itemDatas;
        while (_cells.Count < items.Count) _cells.Add(mItemTemplate.Create<HandBookItem>(mGrid.Node));
        for (var i = 0; i < _cells.Count; i++)
        {
            _cells[i].Node.Active = i < items.Count;
            if (i < items.Count) _cells[i].Refresh(items[i], atlas, mSpineContent);
        }
        Node.Height = GetHeight(group);
        _redPointPath = string.Format(ConstData.kHandBookGroup, items[0].PageInBook, group.TitleInBook);
        RedPointManager.Inst.RegistCallBack(_redPointPath, RefreahGroupRedPoint);
    }

    public float GetHeight(ItemInfoDataBookGroup group)
    {
        var rows = (group.itemDatas.Count + mGrid.Columns - 1) / mGrid.Columns;
        return mGrid.CellSize.Y * rows + mGrid.Spacing.Y * (rows - 1) + mTitleArea.Height;
    }

    public bool ShowsGiftIn(Node view) =>
        _cells.Exists(cell => cell.Node.Active && cell.mGiftBtn.Node is { Active: true } gift && view.Rect.Contains(view.ToLocal(gift.WorldPosition)));

    protected override void OnDestroy()
    {
        base.OnDestroy();
        StopListening();
    }

    void StopListening()
    {
        _allTaken?.Kill();
        hasReward = false;
        RedPointManager.Inst.UnRegistCallBack(_redPointPath, RefreahGroupRedPoint);
    }

    void RefreahGroupRedPoint(int count)
    {
        if (count <= 0 && hasReward) _allTaken = Node.After(AllTakenDelay, () => mNoRewardCallback?.Invoke());
        hasReward = count > 0;
    }
}
