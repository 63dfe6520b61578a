using Tarnmere.Game.Board;

namespace Tarnmere.Game.Core.Tables;

public sealed partial class TableManager
{
    public NormalItemTableData? GetNormalItemDataByID(int id) => mNormalItemTable?.GetValueOrDefault(id);
    public GeneratorTableData? GetGenByMergeID(int id) => mGeneratorTable?.GetValueOrDefault(id);
    public MakeMachineTableData? GetMakeMachineByID(int id) => mMakeMachineTable?.GetValueOrDefault(id);
    public ItemInfoTableData? GetItemInfoByID(int id) => mItemInfoTable?.GetValueOrDefault(id);

    /// <summary>The <see cref="ItemType"/> of an id as a number, with its row; 0 when nothing on a board has it.</summary>
    public int TryGetBaseTabledataType(int id, out BaseMergeTableData? row)
    {
        row = GetNormalItemDataByID(id);
        if (row != null) return (int)ItemType.Normal;
        row = GetGenByMergeID(id);
        if (row != null) return (int)ItemType.Generator;
        row = GetMakeMachineByID(id);
        return (int)(row != null ? ItemType.MakeMachine : ItemType.None);
    }

    /// <summary>The row of something that lies on a board, of whatever kind.</summary>
    public BaseMergeTableData? GetBaseTableDataByID(int id)
    {
        TryGetBaseTabledataType(id, out var row);
        return row;
    }
}
