namespace Tarnmere.Game.Board.Bag;

/// <summary>On the mask behind the open bag: in a wide window, what lies on the board beside the bag can be dragged all the same.</summary>
public sealed class BoardBesideBag : Component, IDrag
{
    public void OnDragBegin(PointerEvent e)
    {
        if (BagWnd.BesideBoard is not { } bag || MapManager.Inst?.SlotAt(e.PressedAt)?.GetItem() is not { TakesPointer: true } item) return;
        bag.mBageBoard.SelectMergeItem = null;
        Pointer.HandOn(item.Node.Get<TouchArea>()!);
    }

    public void OnDragEnd(PointerEvent e) { }
}
