using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A gem pack of the shop. The tiles follow the order of the rows.</summary>
[Table(TableManager.Folder + "GemPackTable.txt")]
public sealed class GemPackTableData : TableData<string>
{
    public string ID = "";
    public int GemCount;
}
