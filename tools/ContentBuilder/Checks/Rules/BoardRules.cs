using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.ContentBuilder.Checks.Rules;

/// <summary>The board of a new player can be opened to its last cell, and the tutorial finds its items where its finger points.</summary>
internal sealed class BoardRules : IGameRules
{
    /// <summary>The items that the tutorial merges: two boats in open cells, all others in ice.</summary>
    static readonly Dictionary<string, int> Guided = new()
    {
        ["3-4"] = 100101,
        ["3-5"] = 100101,
        ["4-4"] = 100102,
        ["4-3"] = 100103,
        ["1-5"] = ConstData.kGuideCoralBeginID,
        ["1-4"] = ConstData.kGuideCoralBeginID2,
        ["1-3"] = ConstData.kGuideCoralBeginID3,
    };

    public void Check(GameTables tables)
    {
        var cells = new BoardTableData?[ConstData.kSlotCountX, ConstData.kSlotCountY];
        foreach (var row in tables.Board.Values)
        {
            if (row.IsLockArea) continue;
            var isCell = row.ID is [>= '0' and var x, '-', >= '0' and var y] && x - '0' < ConstData.kSlotCountX && y - '0' < ConstData.kSlotCountY;
            tables.Need(isCell, row, $"ID: \"{row.ID}\" is no cell of a board with {ConstData.kSlotCountX} columns and {ConstData.kSlotCountY} rows.");
            if (!isCell) continue;
            cells[row.ID[0] - '0', row.ID[2] - '0'] = row;
            CheckCell(row, tables);
        }
        tables.Need<BoardTableData>(cells.Cast<BoardTableData?>().All(static c => c != null), "a cell is missing.");
        CheckThatAllOpens(cells, tables);
        CheckTutorial(tables);
    }

    static void CheckCell(BoardTableData cell, GameTables tables)
    {
        var flags = (SlotFlag)cell.Flags;
        tables.Need(cell.Box is >= 1 and <= 3, cell, "Box: there are three looks, 1 to 3.");
        tables.Need(flags.HasFlag(SlotFlag.Lock) == cell.Level > 0, cell, "Flags and Level: a lock opens at a level, and nothing else does.");
        tables.Need(cell.Level == 0 || tables.Levels.ContainsKey(cell.Level) && tables.Board.ContainsKey($"lock-{cell.Level}"), cell,
            $"Level: no lock lies over the cells of level {cell.Level}.");
        tables.Need(!flags.HasFlag(SlotFlag.Box) || flags.HasFlag(SlotFlag.Freeze), cell, "Flags: under a box lies something in ice.");
        if (!flags.HasFlag(SlotFlag.Freeze)) return;
        tables.Need(tables.Find(cell.Item) is { } item && !tables.IsHighest(item), cell,
            "Item: ice melts by merging, so it holds something that can be merged.");
    }

    /// <summary>A box bursts when ice melts beside it, so a way of boxes has to lead there from ice without one.</summary>
    static void CheckThatAllOpens(BoardTableData?[,] cells, GameTables tables)
    {
        var boxes = new HashSet<BoardTableData>();
        var next = new Queue<(int X, int Y)>();
        for (var x = 0; x < ConstData.kSlotCountX; x++)
            for (var y = 0; y < ConstData.kSlotCountY; y++)
            {
                if (cells[x, y] is not { } cell) continue;
                var flags = (SlotFlag)cell.Flags;
                if (flags.HasFlag(SlotFlag.Box)) boxes.Add(cell);
                if (flags.HasFlag(SlotFlag.Freeze) && !flags.HasFlag(SlotFlag.Box)) next.Enqueue((x, y));
            }
        while (next.TryDequeue(out var at))
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(at.X + 1, at.Y), (at.X - 1, at.Y), (at.X, at.Y + 1), (at.X, at.Y - 1)])
                if (x is >= 0 and < ConstData.kSlotCountX && y is >= 0 and < ConstData.kSlotCountY && cells[x, y] is { } cell && boxes.Remove(cell))
                    next.Enqueue((x, y));
        foreach (var box in boxes) tables.Need(false, box, "nothing ever opens this box.");
    }

    static void CheckTutorial(GameTables tables)
    {
        foreach (var (id, item) in Guided)
        {
            if (!tables.Board.TryGetValue(id, out var cell)) continue;
            var flags = item == ConstData.kDefaultGeneratorItem ? SlotFlag.None : SlotFlag.Freeze;
            tables.Need(cell.Item == item && (SlotFlag)cell.Flags == flags, cell,
                $"here the tutorial looks for {item}, {(flags == SlotFlag.None ? "in the open" : "in ice")}.");
        }
        foreach (var cell in tables.Board.Values)
            tables.Need((SlotFlag)cell.Flags != SlotFlag.Freeze || Guided.ContainsKey(cell.ID), cell,
                "other things in ice would draw the first catch away from the tutorial.");
    }
}
