using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Boards;

/// <summary>The board that a new player gets.</summary>
public static class InitialBoard
{
    /// <summary>A fresh copy. Without its table the board is empty and open everywhere.</summary>
    public static MapData Load()
    {
        var board = new MapData { SlotDatas = new SlotData[ConstData.kSlotCountX, ConstData.kSlotCountY], LockMapInfos = [] };
        if (ResourceManager.Inst.Load<string>(BoardTableData.Address, out var text))
        {
            foreach (var row in TableReader.Read<string, BoardTableData>("Board", text).Values) Add(row, board);
            ResourceManager.Inst.UnLoad(BoardTableData.Address);
        }
        for (var x = 0; x < ConstData.kSlotCountX; x++)
            for (var y = 0; y < ConstData.kSlotCountY; y++) board.SlotDatas[x, y] ??= new SlotData { BoxType = 1 };
        return board;
    }

    static void Add(BoardTableData row, MapData board)
    {
        if (row.IsLockArea)
        {
            board.LockMapInfos!.Add(new LockMapInfo { UnlockLevel = row.Level, PosX = row.Pos.x, PosY = row.Pos.y });
            return;
        }
        var (x, y) = (row.ID[0] - '0', row.ID[^1] - '0');
        board.SlotDatas![x, y] = new SlotData { SlotFlag = (SlotFlag)row.Flags, unlockLevel = row.Level, MergeId = row.Item, BoxType = row.Box };
    }
}
