namespace Tarnmere.Game.Data.Tables;

/// <summary>
/// One row of a table. A row class has a public field for each column, named exactly like it. The loader fills the rows;
/// afterwards everybody shares them, and nobody changes them.
/// </summary>
/// <typeparam name="T">The kind of key: int, or string for the texts.</typeparam>
[Serializable]
public abstract class TableData<T>
{
    /// <summary>What stands in the first column.</summary>
    public T MainKey = default!;
}
