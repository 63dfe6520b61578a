using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A handful of gems in the shop. The order of the rows is that of the shelf.</summary>
[Table(TableManager.Folder + "GemPackTable.txt")]
public sealed class GemPackTableData : TableData<string>
{
    public string ID = "";
    public int GemCount;
}
