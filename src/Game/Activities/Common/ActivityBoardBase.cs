using Tarnmere.Game.Board;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Activities.Common;

/// <summary>A merge board inside an activity's window. It suggests a merge to a player who hesitates.</summary>
public abstract class ActivityBoardBase : MergeBoardBase
{
    float mSlienceTime;

    /// <summary>The pair to suggest; null when there is none.</summary>
    public abstract (MergeItemBase A, MergeItemBase B)? TryGetTip();

    public void TryMergeTip()
    {
        if (TryGetTip() is var (a, b)) ShowTip(a, b);
    }

    /// <summary>Nudges two items towards each other.</summary>
    public static void ShowTip(MergeItemBase a, MergeItemBase b)
    {
        a.ShowTip(b.Node.WorldPosition - a.Node.WorldPosition);
        b.ShowTip(a.Node.WorldPosition - b.Node.WorldPosition);
    }

    /// <summary>Another window covers the board.</summary>
    public void OnPause()
    {
        ShowSelectSpine(false);
        HideBubbleTip();
    }

    public void OnResume() => ShowSelectSpine(true);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        mSlienceTime = IsPause || Pointer.IsDown ? 0 : mSlienceTime + Time.Delta;
        if (mSlienceTime <= ConstData.kTipInterval) return;
        mSlienceTime = 0;
        TryMergeTip();
    }
}
