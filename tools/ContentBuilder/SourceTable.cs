using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder;

/// <summary>One row of a source table with its place in the file.</summary>
internal sealed class SourceRow(SourceTable table, int line, string[] cells)
{
    public int Line => line;
    public IReadOnlyList<string> Cells => cells;

    /// <summary>The cell of a column; empty when the row or the table ends before it.</summary>
    public string this[string column] => table.Columns.IndexOf(column) is >= 0 and var i && i < cells.Length ? cells[i] : "";
}

/// <summary>A source list with tabs between its cells: the first line names the columns, the others are rows.</summary>
internal sealed class SourceTable
{
    SourceTable(SourceFile file)
    {
        File = file;
        var lines = file.Lines;
        Columns = [.. lines[0].Split('\t')];
        Rows = [.. lines.Select((text, i) => (text, i)).Skip(1).Where(l => l.text != "").Select(l => new SourceRow(this, l.i + 1, l.text.Split('\t')))];
    }

    public SourceFile File { get; }
    public List<string> Columns { get; }
    public IReadOnlyList<SourceRow> Rows { get; }

    /// <summary>Reads a table with any columns.</summary>
    public static SourceTable Read(SourceFile file) => new(file);

    /// <summary>Reads a table whose columns are fixed.</summary>
    public static SourceTable Read(SourceFile file, string[] needed, params string[] optional)
    {
        var table = new SourceTable(file);
        if (needed.Except(table.Columns).Any()) throw new ContentFault(1, $"the first line has to name the columns {string.Join(", ", needed)}.");
        if (table.Columns.Except(needed).Except(optional).FirstOrDefault() is { } unknown)
            throw new ContentFault(1, $"there is no column \"{unknown}\" here, only {string.Join(", ", needed.Concat(optional))}.");
        return table;
    }
}
