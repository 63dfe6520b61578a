using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A conversation: lines in the order in which they are spoken.</summary>
[Table(TableManager.Folder + "DialogGroup.txt")]
public sealed class DialogGroupTableData : TableData<int>
{
    public int ID;
    [RowOf(typeof(DialogTableData))] public int[]? Group;
}
