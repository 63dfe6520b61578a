using System.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Format;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Boards;

/// <summary>The board of a new player. Its source is the table "Board.txt", which the content builder compiles into the layout file.</summary>
public static class InitialBoard
{
    /// <summary>A <see cref="MapData"/> in the format of the saves.</summary>
    public const string Address = "Assets/Resources/wyn.bytes";

    /// <summary>A fresh copy. Without its file the board is empty and open everywhere.</summary>
    public static MapData Load()
    {
        if (!ResourceManager.Inst.Load<byte[]>(Address, out var file)) return Empty();
        ResourceManager.Inst.UnLoad(Address);
        return SaveFormat.Read<MapData>(file);
    }

    public static MapData Empty() => FromRows([]);

    /// <summary>Compiles the table's text into the layout file.</summary>
    public static byte[] Compile(string table) => SaveFormat.Write(FromRows(TableReader.Read<string, BoardTableData>("Board", table).Values)).ToArray();

    /// <summary>Writes a layout as the table's text.</summary>
    public static string ToTable(MapData board)
    {
        var table = new StringBuilder("The board of a new player: cells by column and row from the lower left, then the lock areas\n");
        table.Append("ID\tFlags\tLevel\tItem\tBox\tPos\n");
        for (var x = 0; x < ConstData.kSlotCountX; x++)
        {
            for (var y = 0; y < ConstData.kSlotCountY; y++)
            {
                var cell = board.SlotDatas![x, y];
                table.Append($"{x}-{y}\t{(int)cell.SlotFlag}\t{cell.unlockLevel}\t{cell.MergeId}\t{cell.BoxType}\t\n");
            }
        }
        foreach (var area in board.LockMapInfos ?? [])
            table.Append($"lock-{area.UnlockLevel}\t{(int)SlotFlag.Lock}\t{area.UnlockLevel}\t0\t0\t{(int)area.PosX}={(int)area.PosY}\n");
        return table.ToString();
    }

    static MapData FromRows(IEnumerable<BoardTableData> rows)
    {
        var cells = new SlotData[ConstData.kSlotCountX, ConstData.kSlotCountY];
        var byId = rows.ToDictionary(static row => row.ID);
        for (var x = 0; x < ConstData.kSlotCountX; x++)
        {
            for (var y = 0; y < ConstData.kSlotCountY; y++)
            {
                cells[x, y] = byId.GetValueOrDefault($"{x}-{y}") is { } row
                    ? new SlotData { SlotFlag = (SlotFlag)row.Flags, unlockLevel = row.Level, MergeId = row.Item, BoxType = row.Box }
                    : new SlotData { BoxType = 1 };
            }
        }
        var areas = byId.Values.Where(static row => row.IsLockArea);
        return new MapData
        {
            SlotDatas = cells,
            LockMapInfos = [.. areas.Select(static row => new LockMapInfo { UnlockLevel = row.Level, PosX = row.Pos.x, PosY = row.Pos.y })],
        };
    }
}
