using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Boards;

// The cells of the main board.
public sealed partial class MergeCoreData
{
    /// <summary>Whether the board has been laid out. A grid of another size is none.</summary>
    public bool HasCells => mAllSlotData is { } cells && cells.GetLength(0) == ConstData.kSlotCountX && cells.GetLength(1) == ConstData.kSlotCountY;

    /// <summary>Lays the board out anew. The items that begin on its cells are placed by the board itself.</summary>
    public void LayOut(MapData layout) => (mAllSlotData, mLockMapInfos) = (layout.SlotDatas, layout.LockMapInfos);
}
