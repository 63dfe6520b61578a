using RedPoint;
using Tarnmere.Engine.Assets;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Home.Book;

/// <summary>The picture tab of one page of the book, with a red dot while the page holds a gift.</summary>
public sealed class HandBookPageBtn : Component
{
    public Button mBtn = null!;
    public Node mRedPoint = null!;
    Image mIcon = null!, mTab = null!;
    Node mSelect = null!;

    /// <summary>How far the tab of the shown page stands out.</summary>
    float mRise = 16;

    Action? _allTaken;
    string mRedPointPath = "";

    /// <summary>The page.</summary>
    public int mIndex { get; private set; }

    public bool hasReward { get; private set; }

    /// <param name="allTaken">Called when the last gift of the page has been taken.</param>
    public void SetPage(int page, SpriteSet atlas, Action<int> clicked, Action allTaken)
    {
        (mIndex, _allTaken, mRedPointPath) = (page, allTaken, string.Format(ConstData.kHandBookPage, page));
        (mIcon.Picture, mTab.Picture) = (atlas.Find($"page{page}"), atlas.Find($"tab{page}"));
        Own(mBtn.Clicked.Listen(() =>
        {
            if (!mSelect.Active) clicked(page);
        }));
        RedPointManager.Inst.RegistCallBack(mRedPointPath, RefreshRedPoint);
    }

    public void Select(int page)
    {
        mSelect.Active = page == mIndex;
        mTab.Node.KillTweens();
        mTab.Node.MoveAnchoredYTo(mSelect.Active ? mRise : 0, 0.2f).Ease(Ease.OutBack);
    }

    protected override void OnDestroy() => RedPointManager.Inst.UnRegistCallBack(mRedPointPath, RefreshRedPoint);

    void RefreshRedPoint(int count)
    {
        if (count <= 0 && hasReward) _allTaken?.Invoke();
        mRedPoint.Active = hasReward = count > 0;
    }
}
