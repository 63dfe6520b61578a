using Tarnmere.Game.Board.Tip;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Board;

// The panel over a selected item that waits for something: a bubble, a resting generator, a working maker.
public abstract partial class MergeBoardBase
{
    /// <summary>Null on boards without such a panel.</summary>
    public BubbleTipUI? mBubbleTip;

    public virtual void RefreshBubbleTipUI()
    {
        var mode = (mSelectMergeItem as MergeItemBase)?.MData switch
        {
            MergeGeneratorData generator => generator.IsInHardCD() ? PopPanelEnum.GenCD : PopPanelEnum.None,
            MergeMakerData maker => maker.mIsWorking ? PopPanelEnum.MakerWorking : PopPanelEnum.None,
            { mIsLock: true } => PopPanelEnum.Bubble,
            _ => PopPanelEnum.None,
        };
        if (mode != PopPanelEnum.None) ShowBubbleTip(mode);
    }

    /// <summary>Lets the panel follow an event of the selected item.</summary>
    public void DoLeftTimeTipUI(UIInfo ui)
    {
        switch (ui.type)
        {
            case UIInfoType.OpenHardCDUI:
                ShowBubbleTip(PopPanelEnum.GenCD);
                break;
            case UIInfoType.KillPartofHardCD or UIInfoType.UpdateHardCDUI:
            case UIInfoType.DuraingMaking when mBubbleTip is { IsShow: true }:
                mBubbleTip?.SetCD(ui.param2);
                break;
            case UIInfoType.CloseHardCDUI or UIInfoType.KillAllHardCD or UIInfoType.DisappearItem or UIInfoType.MakingFinish or UIInfoType.CancalFinish
                or UIInfoType.GetGenBuff or UIInfoType.GetMakerBuff:
                HideBubbleTip();
                break;
        }
    }

    /// <summary>A press began somewhere on the screen.</summary>
    protected virtual void PlayerTouch()
    {
        if (mBubbleTip is { IsShow: true }) mBubbleTip.OnPlayerTouch(Pointer.Position);
    }

    protected void ShowBubbleTip(PopPanelEnum mode)
    {
        if (mSelectMergeItem is not MergeItemBase item || GetSlot(item) is not { } slot) return;
        var x = slot.Node.Position.X;
        mBubbleTip?.Show(item, mode, (x > 0 ? HalfBoardSize.X : -HalfBoardSize.X) - x);
    }

    protected void HideBubbleTip() => mBubbleTip?.Hide();

    /// <summary>Where a toast about the selected item belongs, so that it does not cover the item's panel.</summary>
    protected Vector2 PlaceForToast()
    {
        // A toast stands well above the point that it is given.
        const float toastLift = 56;
        if (mSelectMergeItem is not { Exists: true } selected) return Vector2.Zero;
        return mBubbleTip is { IsOut: true } ? mBubbleTip.Top - new Vector2(0, toastLift) : selected.Node.WorldPosition;
    }
}
