using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Boards;

// The cells of the main board.
public sealed partial class MergeCoreData
{
    /// <summary>Whether the cell grid exists and has the right size.</summary>
    public bool HasCells => mAllSlotData is { } cells && cells.GetLength(0) == ConstData.kSlotCountX && cells.GetLength(1) == ConstData.kSlotCountY;

    /// <summary>Replaces the cells and lock areas. The board places the layout's start items when it is built.</summary>
    public void LayOut(MapData layout) => (mAllSlotData, mLockMapInfos) = (layout.SlotDatas, layout.LockMapInfos);
}
